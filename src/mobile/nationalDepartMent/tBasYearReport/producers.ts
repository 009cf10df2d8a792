import { is } from '../../../records/codes'

type Line = Record<string, string>

/** A quantity of a waste that was stored, treated or handed over; `nblsbh` is the waste's `lsbh`. */
export type Entry = Partial<Record<'nblsbh' | 'czssmc' | 'dwmc' | 'czfs' | 'sl', string>>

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

/** Each waste with where it was stored, treated and handed over. Without an entry, the waste's own fields count. */
export function withDestinations(wastes: Line[], disposal: Disposal | null, lists: readonly string[]) {
  return wastes.map((waste) => {
    const ownEntries: Entry[] = [
      { czssmc: waste.zcssmc, czfs: waste.zcfs, sl: waste.sl },
      { czssmc: waste.czssmc, czfs: waste.czfs, sl: waste.czsl },
      { dwmc: waste.dwmc, czfs: waste.lyczfs, sl: waste.wwsl },
    ]
    const destinations = lists.map((list, index) => {
      const entries = disposal?.[list]?.filter(({ nblsbh }) => is(nblsbh, waste.lsbh)) ?? []
      return entries.length ? entries : [ownEntries[index]]
    })
    return { waste, destinations }
  })
}
