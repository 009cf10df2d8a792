import type { Manifest } from './manifest'

/**
 * The fields of a scanned code of this system, or null for any other code.
 * A driver's transport code has one character before its JSON text, which some scanners drop.
 */
export function parseScannedCode(text: string | null | undefined): Record<string, any> | null {
  try {
    const fields = JSON.parse((text ?? '').trim().replace(/^[^{]/, ''))
    return fields && typeof fields === 'object' ? fields : null
  }
  catch {
    return null
  }
}

/** The content of the code that a driver shows at the hand-over, to identify themselves and their car. */
export interface TransportCode {
  paperno: string
  tranunitname: string | null
  platenumber: string | null
  drivertel: string | null
}

/** The text of that code. It starts with an extra character, because the scanners in the field drop the first one. */
export function transportCode({ paperno, yunitname, platenumbe, drivertel }: Pick<Manifest, 'paperno' | 'yunitname' | 'platenumbe' | 'drivertel'>) {
  const code: TransportCode = { paperno, tranunitname: yunitname ?? null, platenumber: platenumbe ?? null, drivertel: drivertel ?? null }
  return `\uFEFF${JSON.stringify(code)}`
}

/** Reads such a code, or returns null: other codes of a manifest name no transport unit. */
export function parseTransportCode(text?: string | null) {
  const fields = parseScannedCode(text)
  return fields?.paperno && 'tranunitname' in fields ? fields as TransportCode : null
}
