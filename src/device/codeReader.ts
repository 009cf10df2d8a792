import { load } from '../shell/load'

interface Detector {
  detect: (picture: HTMLCanvasElement) => Promise<{ rawValue: string }[]>
}

interface DetectorClass {
  new (options: { formats: string[] }): Detector
  getSupportedFormats: () => Promise<readonly string[]>
}

declare global {
  interface Window {
    BarcodeDetector?: DetectorClass
  }
}

/** Gives what reads the text of the QR code in a picture, or of any code that the phone itself knows. */
export async function codeReader(ofAnyKind = false) {
  let detector = await phonesDetector(ofAnyKind) ?? await ownDetector()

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
async function phonesDetector(ofAnyKind: boolean) {
  const formats = await window.BarcodeDetector?.getSupportedFormats().catch((): string[] => [])
  return formats?.includes('qr_code') ? new window.BarcodeDetector!({ formats: ofAnyKind ? [...formats] : ['qr_code'] }) : undefined
}

async function ownDetector(): Promise<Detector> {
  const { BarcodeDetector } = await load(() => import('qr/decode.js'))
  return new BarcodeDetector({ formats: ['qr_code'] })
}
