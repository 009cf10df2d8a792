import { is } from '../../../records/codes'
import { add } from '../../../records/quantities'

/** The yearly quantity that a permit allows for one method. */
export interface ApprovedMethod {
  /** "1" disposal, "2" utilisation, "3" collection. */
  type: string
  method: string
  num: string
  /** "T" tonnes, "C" barrels. */
  measureunit: string
  /** "1" hazardous, "2" medical waste. */
  dangerormedical: string
}

/** The approved capacity of a permit: totals in tonnes, only `sumC` in barrels. `sumStorage` is the total for collection. */
export function hzgm(methods: ApprovedMethod[]) {
  const sum = (kind: Partial<ApprovedMethod>) => add(...methods
    .filter(row => Object.entries(kind).every(([field, value]) => is(row[field as keyof ApprovedMethod], value)))
    .map(({ num }) => num))
  return {
    sumT: sum({ measureunit: 'T' }),
    sumC: sum({ measureunit: 'C' }),
    sumDisposal: sum({ measureunit: 'T', type: '1' }),
    sumUtilize: sum({ measureunit: 'T', type: '2' }),
    sumStorage: sum({ measureunit: 'T', type: '3' }),
    sumDanger: sum({ measureunit: 'T', dangerormedical: '1' }),
    sumMedical: sum({ measureunit: 'T', dangerormedical: '2' }),
  }
}
