const frame = (drawing: string) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 480 340" font-family="sans-serif">${drawing}</svg>`

const text = (x: number, y: number, size: number, words: string, attributes = '') => `<text x="${x}" y="${y}" font-size="${size}" ${attributes}>${words}</text>`

/** A made-up licence with its stamp. */
export function drawLicence(title: string, facts: Record<string, string>) {
  const lines = Object.entries(facts).map(([label, value], line) => text(36, 128 + 44 * line, 20, `${label}：${value}`, 'fill="#26352f"'))
  return frame(`<rect width="480" height="340" fill="#f4efe0"/><rect x="12" y="12" width="456" height="316" fill="none" stroke="#a9812f" stroke-width="3"/>
${text(240, 66, 27, title, 'text-anchor="middle" fill="#8a2b22" font-weight="700"')}${lines.join('')}
<g fill="none" stroke="#c8402f" stroke-width="4" opacity=".75"><circle cx="400" cy="262" r="46"/><path d="m400 236 7 18h19l-15 12 6 19-17-12-17 12 6-19-15-12h19z" fill="#c8402f"/></g>`)
}

/** A made-up lorry. */
export function drawLorry(view: string, plate: string) {
  const wheel = (x: number) => `<circle cx="${x}" cy="244" r="26" fill="#26302c"/><circle cx="${x}" cy="244" r="11" fill="#b9c2c7"/>`
  return frame(`<rect width="480" height="340" fill="#cfdde2"/><path d="M0 250h480v90H0z" fill="#8e979b"/>
<path d="M150 96h290v140H150z" fill="#f2f5f4" stroke="#5d6f68" stroke-width="3"/><path d="M40 236v-60l34-52h70v112z" fill="#e08a2c"/><path d="m60 176 24-38h40v38z" fill="#dff1f8"/>
${wheel(98)}${wheel(330)}${wheel(392)}
<rect x="214" y="140" width="162" height="46" rx="5" fill="#e5c33a"/>${text(295, 172, 25, plate, 'text-anchor="middle" font-weight="700"')}${text(20, 320, 22, view, 'fill="#fff"')}`)
}
