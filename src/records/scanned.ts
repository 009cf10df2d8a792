import type { Manifest } from './manifest'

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

/** What the code says that a driver shows at the hand-over, so that the others know him and his car. */
export interface TransportCode {
  paperno: string
  tranunitname: string | null
  platenumber: string | null
  drivertel: string | null
}

/** The text of that code: the scanners in the field drop its first character. */
export function transportCode({ paperno, yunitname, platenumbe, drivertel }: Pick<Manifest, 'paperno' | 'yunitname' | 'platenumbe' | 'drivertel'>) {
  const code: TransportCode = { paperno, tranunitname: yunitname ?? null, platenumber: platenumbe ?? null, drivertel: drivertel ?? null }
  return `\uFEFF${JSON.stringify(code)}`
}

/** Reads such a code; other codes of a manifest name no transport unit. */
export function readTransportCode(text?: string | null) {
  const fields = readScanned(text)
  return fields?.paperno && 'tranunitname' in fields ? fields as TransportCode : null
}
