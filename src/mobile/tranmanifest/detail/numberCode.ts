import type { Manifest } from '../../../records/manifest'

/** The text of the code by which a manifest is known: its number, national if it has one, without leading zeros. */
export function numberCode({ resPaperno, paperno }: Pick<Manifest, 'resPaperno' | 'paperno'>) {
  const number = resPaperno || paperno
  return /^\d+$/.test(number) ? String(BigInt(number)) : number
}
