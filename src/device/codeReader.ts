import { load } from '../shell/load'

interface Detector {
  detect: (picture: HTMLCanvasElement) => Promise<{ rawValue: string }[]>
}

interface DetectorClass {
  new (options: { formats: 'qr_code'[] }): Detector
  getSupportedFormats: () => Promise<readonly string[]>
}

declare global {
  interface Window {
    BarcodeDetector?: DetectorClass
  }
}

const options: { formats: 'qr_code'[] } = { formats: ['qr_code'] }

/** Gives what reads the text of the QR code in a picture. */
export async function codeReader() {
  let detector = await phonesDetector() ?? await ownDetector()

  return async (picture: HTMLCanvasElement): Promise<string | undefined> => {
    try {
      const [code] = await detector.detect(picture)
      return code?.rawValue
    }
    catch {
      detector = await ownDetector()
    }
  }
}

/** Fast, but many phones have only its name: the service behind it is missing. */
async function phonesDetector() {
  const formats = await window.BarcodeDetector?.getSupportedFormats().catch((): string[] => [])
  return formats?.includes('qr_code') ? new window.BarcodeDetector!(options) : undefined
}

async function ownDetector(): Promise<Detector> {
  const { BarcodeDetector } = await load(() => import('qr/decode.js'))
  return new BarcodeDetector(options)
}
