import type { Edition } from '../../src/records/editions'
import type { Manifest, WasteLine } from '../../src/records/manifest'
import { createApp } from '../../server/app'

interface Reply {
  code: number | string
  message: string
  data: any
}

type SendRequest = (path: string, body?: object) => Promise<Reply>

/** A server with functions that send its users' requests as the screens do. */
export function system(edition: Edition = 'morvek', { app, db } = createApp()) {
  const as = (account: string): SendRequest => async (path, body) => {
    db(edition).tokens.set(account, account)
    const response = await app.request(`http://x/${edition}/${path}`, {
      method: body ? 'POST' : 'GET',
      headers: { 'authorization': account, 'content-type': 'application/json' },
      body: body && JSON.stringify(body),
    })
    return response.json()
  }
  const producer = as('cfqy')

  const offeredPlan = async () => (await producer('web/tManageTranplan/tranPlan/1/5', { planStatus: '7', planType: '1', tranType: '1' })).data.result[0]

  const plannedWastes = async () => (await producer('web/tManageTranplanWaste/1/50', { planNo: (await offeredPlan()).planNo, unit: 3, wasteState: '1' })).data.result

  async function fillIn(quantities: Record<string, string>, by = producer) {
    const plan = await offeredPlan()
    const wastes = await plannedWastes()
    const [unit] = (await producer('web/tManageTranplanTranunit/newPage/1/40', { planNo: plan.planNo })).data.result
    return by('web/tBasTranManifest/saveManifest', {
      dataSource: '0',
      planno: plan.planNo,
      enterid: plan.enterId,
      countrycode: plan.countyCode,
      jenterid: plan.manageEnterId,
      jcountrycode: plan.manageCountyCode,
      yenterid: unit.tranEnterId,
      isConduit: '0',
      isGreen: '0',
      wasteList: Object.entries(quantities).map(([wasteName, outnum]) => {
        const { id: _, pkId, ...waste } = wastes.find((waste: { wasteName: string }) => waste.wasteName === wasteName)
        return { ...waste, planwasteid: pkId, wastename: wasteName, wastecode: waste.wasteCode, outnum, containertype: '1', packagenumber: '2' }
      }),
    })
  }

  const find = async (id: string): Promise<Manifest> =>
    (await producer('app/tranManifest/1/100', { enterid: 'E1001' })).data.result.find((row: Manifest) => row.id === id)

  const report = async (id: string, sendType: string) => producer('web/tBasTranManifest/sendManifest', { paperno: (await find(id)).paperno, sendType })

  const dispatch = (pkId: string, by = as('ysqy'), driverid = 'D3101') =>
    by('web/tBasTranManifest/manifestDispatch', { pkId, driverid, platenumbe: '青A3D021', escortid: 'P3101' })

  const stock = async ({ wastename, wastecode }: WasteLine) => (await producer('web/accountInbound/getAccountList', { wastename, wastecode })).data

  /** Each line is taken from one entry of the storage ledger. */
  async function pick(line: WasteLine): Promise<WasteLine> {
    const entry = (await stock(line)).find(({ surplus }: { surplus: string }) => Number(surplus) >= Number(line.outnum))
    return { ...line, wasteChildren: [{ accountId: entry?.xtbh, outNumber: line.outnum! }] }
  }

  async function handOver(id: string, by = producer, change = {}) {
    const manifest = await find(id)
    const wasteList = await Promise.all(manifest.wasteList!.map(pick))
    return by('web/tBasTranManifest/manifestOut', { ...manifest, pkId: id, outPerson: '何仓', transportPerson: '罗运', wasteList: wasteList.map(line => ({ ...line, ...change })) })
  }

  const start = (manifestid: string, by = as('13800010001')) => by('app/tranManifest/startTran', { manifestid, others: '甲港高速' })
  const end = (id: string, by = as('13800010001')) => by('app/tranManifest/finishOneTran', { id })
  const refuse = (id: string, by = as('13800010001')) => by(`web/tBasTranManifest/manifestCancel/${id}`, { auditRemark: '包装破损', driverRefuse: '1' })

  async function finish(pkId: string, by = as('jyqy'), change = {}) {
    const { wasteList } = await find(pkId)
    return by('web/tBasTranManifest/manifestFinish', { pkId, wasteList: wasteList!.map(line => ({ ...line, receptionopinion: '0', receptionmass: line.outnum, ...change })) })
  }

  return { app, as, producer, plannedWastes, stock, fillIn, find, report, dispatch, handOver, start, end, refuse, finish }
}
