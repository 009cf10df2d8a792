import type { CodeType } from '../../../src/records/codes'
import type { Call, RouteGroup } from '../../api'
import type { PlanWaste, TransferPlan } from '../plans/plans'
import dayjs from 'dayjs'
import { dangersInWords } from '../../../src/records/labels'
import { inUnit } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { codeTables } from '../../codeTables'
import { barrels } from '../../rows'
import { plans, planWastes } from '../plans/plans'
import { remainingQuantity } from '../plans/planUse'
import { carriersOf } from '../transport/carriers'
import { submit } from './filing'
import { pageFor } from './replies'

/** The plans that name the transport unit. */
export function carriedPlans({ db, account }: Call) {
  const isNamed = (plan: TransferPlan) => carriersOf(db, plan).some(({ tranEnterId }) => tranEnterId === account.enterprise)
  return plans(db).filter(plan => plan.tranType === '1' && plan.planType === '1' && !plan.warehouseId && isNamed(plan))
}

const wastesOf = ({ db }: Call, planNo: unknown) => planWastes(db).filter(waste => waste.planNo === planNo)

function planRow({ planNo, unitName, manageUnitName, planBeginTime, planEndTime }: TransferPlan) {
  return { id: planNo, zyjhbh: planNo, csdwmc: unitName, jydw: manageUnitName, ksrq: planBeginTime, jsrq: planEndTime }
}

const unitNameOf = ({ unit }: PlanWaste) => unit === barrels ? '桶' : '吨'

function wasteRows(call: Call) {
  return wastesOf(call, call.body.zyjhbh).map(waste => ({
    zyjhbh: waste.planNo,
    fwdm: waste.wasteCode,
    fwmc: waste.wasteName,
    wxtx: waste.dangerousChar,
    xt: waste.physical,
    ycldw: waste.unit === barrels ? 'C' : 'T',
    surplus: remainingQuantity(call.db, waste),
  }))
}

const warningDays = 30
const warningShare = 0.2

/** Plans that end soon, or that have little left of a waste. */
export function warnings(call: Call) {
  return carriedPlans(call).flatMap((plan) => {
    const days = dayjs(plan.planEndTime).diff(dayjs(), 'day')
    const scarce = wastesOf(call, plan.planNo).filter(waste => remainingQuantity(call.db, waste) < Number(waste.outNum) * warningShare)
    const reasons = [
      ...days < warningDays ? [`计划将在${Math.max(0, days)}天后到期`] : [],
      ...scarce.map(waste => `${waste.wasteName}仅剩${inUnit(unitNameOf(waste))(remainingQuantity(call.db, waste))}`),
    ]
    return reasons.length ? [{ ...planRow(plan), yjyy: reasons.join('；') }] : []
  })
}

const codeKinds: Record<string, CodeType> = { 151: 'packageType', 23: 'physical', 144: 'wymd' }

function codeList({ body }: Call) {
  return { aaData: Object.entries(codeTables[codeKinds[body.codekind]] ?? {}).map(([value, name]) => ({ value, name })) }
}

/** A transport unit files for the producer of the plan. */
function fileManifest(call: Call) {
  const { zyjhbh, fwdm, fwmc, bzfs, xt, wxtx, ycl, rqsl } = call.body
  const plan = carriedPlans(call).find(({ planNo }) => planNo === zyjhbh) ?? refuse('转移计划不属于本单位')
  const { id } = wastesOf(call, zyjhbh).find(({ wasteCode, wasteName }) => wasteCode === fwdm && wasteName === fwmc) ?? refuse('转移计划中没有该废物')
  submit({
    ...call,
    account: { ...call.account, enterprise: plan.enterId },
    body: { planwasteid: id, yenterid: call.account.enterprise, isgreen: '0', physical: xt, dangerouschar: wxtx, containertype: bzfs, packagenumber: rqsl, ygycl: ycl },
  })
  return { success: true }
}

export const legacyCarrierFiling: RouteGroup = (_business, _mobile, legacy) => {
  legacy.post('/singleManage/singleManageList', call => pageFor(call, carriedPlans(call).map(planRow)))
  legacy.post('/singleManage/singleSortList', call => ({ aaData: wasteRows(call) }))
  legacy.post('/singleManage/singleDetailBzlx', codeList)
  legacy.post('/singleManage/singleDetailName', ({ body }) => ({ sEcho: dangersInWords(body.name) }))
  legacy.post('/singleManage/singleDetailCommit', fileManifest)
  legacy.post('/singleList/planWarmList', call => pageFor(call, warnings(call)))
}
