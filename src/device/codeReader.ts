import type { ReaderOptions, ReadResult } from 'zxing-wasm/reader'
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url'
import { load } from '../shell/load'

const overrides = { locateFile: () => wasm }

/** Not those of goods and films: they are nobody's id, and cloth and grids look like them. */
const anyKind: ReaderOptions['formats'] = ['QRCode', 'DataMatrix', 'Code128', 'Code39']

/** Gives what reads the text of the QR code in a picture, or of any code. Web views have a detector of their own, but on many phones the service behind it is missing, and it never finds anything. */
export async function codeReader(ofAnyKind = false) {
  const readBarcodes = await load(loadReader)

  return async (picture: HTMLCanvasElement): Promise<string | undefined> => {
    const { width, height } = picture
    const pixels = picture.getContext('2d')!.getImageData(0, 0, width, height)
    const codes = await readBarcodes(pixels, { formats: ofAnyKind ? anyKind : ['QRCode'], textMode: 'Plain' })
    // Labels hang side by side: the one in the middle is meant.
    const fromMiddle = ({ position: { topLeft, bottomRight } }: ReadResult) => Math.hypot(topLeft.x + bottomRight.x - width, topLeft.y + bottomRight.y - height)
    return codes.sort((one, other) => fromMiddle(one) - fromMiddle(other))[0]?.text
  }
}

async function loadReader() {
  const { prepareZXingModule, purgeZXingModule, readBarcodes } = await import('zxing-wasm/reader')
  try {
    await prepareZXingModule({ overrides, fireImmediately: true })
  }
  catch (error) {
    // It would remember its failure.
    purgeZXingModule()
    throw error
  }
  return readBarcodes
}
