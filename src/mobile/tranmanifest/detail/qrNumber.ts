import type { Manifest } from '../../../records/manifest'

/** The text of a manifest's QR code: its national number if it has one, else the provincial one, without leading zeros. */
export function qrNumberOf({ resPaperno, paperno }: Pick<Manifest, 'resPaperno' | 'paperno'>) {
  const number = resPaperno || paperno
  return /^\d+$/.test(number) ? String(BigInt(number)) : number
}
