/**
 * The fields of a scanned code of this system, or nothing when it is another one.
 * A driver's transport code has one character before its JSON text, which some scanners drop.
 */
export function readScanned(text: string | null | undefined): Record<string, any> | null {
  try {
    const fields = JSON.parse((text ?? '').trim().replace(/^[^{]/, ''))
    return fields && typeof fields === 'object' ? fields : null
  }
  catch {
    return null
  }
}
