import type { Call, Family } from '../api'
import { add } from '../../src/records/quantities'
import { refuse } from '../api'
import { enterpriseOf } from '../people'
import { barrels, demand, holds, inSight } from '../rows'
import { ownProvince } from '../settings'
import { inbounds } from './received'
import { register } from './register'

/** By what the register is searched, besides the code of an enterprise. */
const fields = [
  ...['qybh', 'dwmc', 'dwszsf', 'dwszcs', 'dwszqx', 'hyfl1', 'hyfl2', 'hyfl3', 'hyfl4', 'gllb'],
  ...['sfwfcsy', 'sfyfcsy', 'sfybgycsy', 'sfwswncsy', 'sfwfjy', 'sfwfys'],
]

const noCategory = '3'

function search(call: Call) {
  const rows = register(call.world).map(row => ({ ...row, enterid: row.qybh, gllb: row.gllb || noCategory }))
  return inSight(rows, call).filter(row => holds<Record<string, unknown>>(row, { ...call.body, tyshxydm: call.body.zzjgdm }, 'tyshxydm', ...fields))
}

function changeCategory({ world, account, body }: Call) {
  if (enterpriseOf(world, account.enterprise)!.area !== ownProvince)
    refuse('管理类别由省级管理部门变更')
  const enterprise = enterpriseOf(world, body.enterId) ?? refuse('没有找到该企业')
  if (!['0', '1', '2'].includes(body.manageType))
    refuse('请选择管理类别')
  demand(body, { changeReason: '请填写变更原因' })
  enterprise.category = body.manageType
}

/** The register of enterprises, and what stands in the dossier of one. */
export const archives: Family = (business) => {
  business.list('/tEntEnterprise', search)
  business.post('/tBasManageTypeRecord/save', changeCategory)

  /** Tonnes by the month of their reception, for months that had any. */
  business.post('/enterpriseArchives/getWasteInData', (call) => {
    const { years, enterId } = call.body
    const byMonth: Record<string, unknown[]> = {}
    for (const { enterid, intime, unit, sysSource, receivednum } of inSight(inbounds(call.world), call)) {
      const [year, month] = String(intime).split('-')
      if (enterid === enterId && year === String(years) && unit !== barrels && sysSource !== '3')
        (byMonth[Number(month)] ??= []).push(receivednum)
    }
    return Object.entries(byMonth).map(([month, received]) => ({ month, receiveNum: add(...received as string[]) }))
  })
}
