import type { NationalEnterprise } from '../../../records/enterprise'
import { is } from '../../../records/codes'
import { add } from '../../../records/quantities'

/** An enterprise that both produces waste and operates for others is shown as an operator. */
export function layoutOf({ sfwfcsy, sfwfjy }: Pick<NationalEnterprise, 'sfwfcsy' | 'sfwfjy'>) {
  if (is(sfwfjy, 1))
    return 'operator'
  return is(sfwfcsy, 1) ? 'producer' : undefined
}

/** A treated quantity and the code of its method. `nblsbh` is the number of the waste's row in the report. */
interface TreatedQuantity {
  nblsbh: string
  sl: number | string
  czfs: string
}

export interface Disposal {
  /** By the enterprise itself. */
  bdwly?: TreatedQuantity[] | null
  /** By others on its behalf. */
  wdwly?: TreatedQuantity[] | null
}

/** A waste of a yearly report, in tonnes. */
export interface ReportedWaste {
  lsbh: string
  fwmc: string
  fwdm: string
  csl: number | string
  ylzcsl: number | string
  ljzcsl: number | string
  bdwccsl?: number
  bdwccMethod?: string
  wdwlycsl?: number
  wdwlyMethod?: string
}

const quantityOf = (parts: TreatedQuantity[]) => add(...parts.map(({ sl }) => sl))
const methodsOf = (parts: TreatedQuantity[]) => [...new Set(parts.map(({ czfs }) => czfs))].join(',')

export function withDisposal(wastes: ReportedWaste[], { bdwly, wdwly }: Disposal): ReportedWaste[] {
  return wastes.map((waste) => {
    const [byItself, byOthers] = [bdwly, wdwly].map(parts => (parts ?? []).filter(({ nblsbh }) => is(nblsbh, waste.lsbh)))
    return { ...waste, bdwccsl: quantityOf(byItself), bdwccMethod: methodsOf(byItself), wdwlycsl: quantityOf(byOthers), wdwlyMethod: methodsOf(byOthers) }
  })
}
