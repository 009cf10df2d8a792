import { is } from '../../../records/codes'

type Line = Record<string, string>

/** A quantity of a waste that was stored, treated or handed over; `nblsbh` is the waste's `lsbh`. */
type Entry = Record<'nblsbh' | 'czssmc' | 'dwmc' | 'czfs' | 'sl', string>

export type Disposal = Partial<Record<string, Entry[]>>

/** Producers and hospitals file the same report, but the register uses different names for its lists. */
export const producerReports = {
  hazardous: {
    title: '危废年报详细',
    list: 'tBasYearHgenNationalReport',
    wastes: 'getHgenWasteList/1/50',
    disposal: 'getHgenDisposal',
    destinationLists: ['bdwcc', 'bdwly', 'wdwly'],
  },
  medical: {
    title: '医废年报详细',
    list: 'tBasYearMedicalNationalReport',
    wastes: 'getMedicalWasteList/1/50',
    disposal: 'getMedicalDisposal',
    destinationLists: ['zcList', 'czList', 'outList'],
  },
} as const

export type ProducerKind = keyof typeof producerReports

/** Adds to each waste where it was stored, treated or handed over. If a list has several entries for a waste, the last one counts. */
export function withDestinations(wastes: Line[], disposal: Disposal | null, [stored, treated, handedOver]: readonly string[]): Line[] {
  const entryOf = (list: string, { lsbh }: Line) => disposal?.[list]?.filter(({ nblsbh }) => is(nblsbh, lsbh)).at(-1)
  return wastes.map((waste) => {
    const [storedEntry, treatedEntry, handedOverEntry] = [stored, treated, handedOver].map(list => entryOf(list, waste))
    return {
      ...waste,
      ...storedEntry && { zcssmc: storedEntry.czssmc, zcfs: storedEntry.czfs, sl: storedEntry.sl },
      ...treatedEntry && { czssmc: treatedEntry.czssmc, czfs: treatedEntry.czfs, czsl: treatedEntry.sl },
      ...handedOverEntry && { dwmc: handedOverEntry.dwmc, lyczfs: handedOverEntry.czfs, wwsl: handedOverEntry.sl },
    }
  })
}
