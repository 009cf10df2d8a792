import type { ReaderOptions, ReadResult } from 'zxing-wasm/reader'
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url'
import { load } from '../shell/load'

const overrides = { locateFile: () => wasm }

/** Without the formats for retail goods and film: no id here uses them, and fabric and grids are mistaken for them. */
const qrAndBarcodes: ReaderOptions['formats'] = ['QRCode', 'DataMatrix', 'Code128', 'Code39']

/** Returns a function that reads the QR code in a picture, or also a barcode. The web view's own detector finds nothing on the many phones that lack the service behind it. */
export async function codeReader(acceptsBarcodes = false) {
  const readBarcodes = await load(loadReader)

  return async (picture: HTMLCanvasElement): Promise<string | undefined> => {
    const { width, height } = picture
    const pixels = picture.getContext('2d')!.getImageData(0, 0, width, height)
    const codes = await readBarcodes(pixels, { formats: acceptsBarcodes ? qrAndBarcodes : ['QRCode'], textMode: 'Plain' })
    // Labels hang side by side: the one in the middle is meant.
    const distanceFromCentre = ({ position: { topLeft, bottomRight } }: ReadResult) => Math.hypot(topLeft.x + bottomRight.x - width, topLeft.y + bottomRight.y - height)
    return codes.sort((one, other) => distanceFromCentre(one) - distanceFromCentre(other))[0]?.text
  }
}

async function loadReader() {
  const { prepareZXingModule, purgeZXingModule, readBarcodes } = await import('zxing-wasm/reader')
  try {
    await prepareZXingModule({ overrides, fireImmediately: true })
  }
  catch (error) {
    // Otherwise the library keeps the failed load, and a retry would fail, too.
    purgeZXingModule()
    throw error
  }
  return readBarcodes
}
