import type { EnergyQuarter } from '../../../src/records/energyBills'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import dayjs from 'dayjs'
import { datePattern, today } from '../../../src/records/dates'
import { countCompleteBills, isSubmitted, utilities } from '../../../src/records/energyBills'
import { refuse } from '../../api'
import { newId, table } from '../../db'
import { fileOf } from '../accounts/uploads'

type StoredQuarter = EnergyQuarter & { id: string, enterid: string }

/** Last year's quarters: the first two are submitted, the third is complete but not submitted, the fourth lacks one bill. */
function quartersOfLastYear({ seededAt }: Database, enterid: string): StoredQuarter[] {
  const year = seededAt.year() - 1
  return [1, 2, 3, 4].map((quarter) => {
    const start = dayjs(`${year}-01-01`).add(3 * (quarter - 1), 'month')
    const isFinal = quarter < 3
    const billFields = utilities.filter(({ slot }) => quarter < 4 || slot < 3).flatMap(({ slot }) => [
      [`startDate${slot}`, start.format(datePattern)],
      [`endDate${slot}`, start.add(3, 'month').subtract(1, 'day').format(datePattern)],
      [`startNum${slot}`, String(1200 * slot + 310 * quarter)],
      [`endNum${slot}`, String(1200 * slot + 310 * (quarter + 1))],
      [`filelist${slot}`, `${enterid}Q${quarter}${slot}`],
    ])
    return {
      id: newId(),
      enterid,
      years: String(year),
      quarter: String(quarter),
      status: isFinal ? '1' : '0',
      submitDate: isFinal ? start.add(3, 'month').add(9, 'day').format(datePattern) : '',
      ...Object.fromEntries(billFields),
    }
  })
}

const energyQuarters = table(db => ['E1001', 'E2001'].flatMap(enterprise => quartersOfLastYear(db, enterprise)))

const sameQuarter = (one: EnergyQuarter, other: Partial<EnergyQuarter>) => one.years === String(other.years) && String(one.quarter) === String(other.quarter)

const ownQuarters = ({ db, account }: Call) => energyQuarters(db).filter(({ enterid }) => enterid === account.enterprise)

function withFiles(db: Database, quarter: StoredQuarter) {
  return {
    ...quarter,
    ...Object.fromEntries(utilities.map(({ slot }) => [`file${slot}`, fileOf(db, quarter[`filelist${slot}`])])),
  }
}

function save(call: Call) {
  const { db, account, body } = call
  const input = body as EnergyQuarter
  if (!/^20\d\d$/.test(input.years) || !/^[1-4]$/.test(String(input.quarter)))
    refuse('请选择年份和季度')
  const existing = ownQuarters(call).find(quarter => sameQuarter(quarter, input))
  if (existing && isSubmitted(existing))
    refuse('该季度能源票据已提交，不能修改')
  if (isSubmitted(input) && countCompleteBills(input) < 3)
    refuse('该季度能源票据信息未填写完整，请填写完整后提交')
  const quarter = {
    ...input,
    id: existing?.id ?? newId(),
    enterid: account.enterprise,
    status: isSubmitted(input) ? '1' : '0',
    submitDate: isSubmitted(input) ? today() : '',
  }
  if (existing)
    Object.assign(existing, quarter)
  else
    energyQuarters(db).push(quarter)
}

export const energyBillRoutes: RouteGroup = (business) => {
  business.post('/tBasEnergy/list', call => ownQuarters(call)
    .filter(({ years }) => years === String(call.body.years))
    .map(quarter => withFiles(call.db, quarter)))
  business.post('/tBasEnergy/save', save)
}
