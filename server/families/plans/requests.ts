import type { CrossProvinceRequest as Request, RequestedWaste as Requested } from '../../../src/records/crossProvinceRequest'
import type { World } from '../../world'
import type { PlanWaste, TransferPlan } from './plans'
import { timeForm } from '../../../src/records/dates'
import { licence } from '../../papers'
import { table } from '../../world'
import { drawnFile } from '../accounts/uploads'
import { permitOf } from './permits'
import { numberOfPlan, plans, planWastes, wastesAcross } from './plans'

/** A plan has only one request at a time, so the plan's number identifies the request too. */
export type CrossProvinceRequest = Request & TransferPlan

/** `outNum`, the quantity allowed, is 0 until the receiving province agrees. */
export type RequestedWaste = Requested & PlanWaste

/** The documents with which a producer files a request. */
function documentsOf(world: World, { planNo, unitName, manageUnitName, manageBusilicense }: TransferPlan) {
  const papers: [title: string, facts: Record<string, string>][] = [
    ['利用处置方式说明', { 接受人: manageUnitName, 计划编号: planNo }],
    ['危险废物经营许可证', { 单位名称: manageUnitName, 许可证编号: manageBusilicense }],
    ['委托利用处置合同', { 移出人: unitName, 接受人: manageUnitName }],
    ['移出地要求的材料', { 移出人: unitName, 计划编号: planNo }],
  ]
  return Object.fromEntries(papers.map(([title, facts], index) => {
    const { id } = drawnFile(world, `${planNo}${title}`, `${title}.svg`, licence(title, facts))
    return [`uploadFile${index + 1}`, id]
  }))
}

export const numberOfRequest = ({ provinceCode }: TransferPlan, year: number, serial: string) => `KS${year}${provinceCode}${serial}`

function request(world: World, serial: string, planSerial: string, planStatus: string, daysAgo: number): CrossProvinceRequest {
  const requested = plans(world).find(({ planNo }) => planNo === numberOfPlan(planSerial))!
  return {
    ...requested,
    pkId: `SQ${serial}`,
    planStatus,
    resPlanNo: numberOfRequest(requested, world.seeded.year(), serial),
    discussStratTime: world.seeded.subtract(daysAgo, 'day').format(timeForm),
    startPlace: requested.unitAddress,
    endPlace: requested.manageUnitAddress,
    midProvince: '青岚省、云泽省',
    manageExpiryDate: permitOf(world, requested.manageEnterId)?.validEndDate,
    ...documentsOf(world, requested),
  }
}

/** One at each stage, for the authorities of either province. */
export function firstRequests(world: World): CrossProvinceRequest[] {
  return [
    request(world, '0005', '1102', '1', 1),
    request(world, '0006', '1207', '1', 2),
    request(world, '0007', '1204', '3', 4),
    request(world, '0008', '1206', '3', 5),
    request(world, '0009', '1205', '5', 9),
    request(world, '0004', '1005', '6', 30),
    request(world, '0001', '1004', '7', 90),
    request(world, '0002', '2001', '7', 95),
    request(world, '0003', '2101', '7', 98),
  ]
}

export const requests = table(firstRequests)

/** Both provinces have agreed to it, and manifests can be filled from it. */
const isApproved = ({ planStatus }: CrossProvinceRequest) => planStatus === '7'

/** It can be filed anew. */
export const isRejected = ({ planStatus }: CrossProvinceRequest) => ['4', '6'].includes(planStatus)

export const approvedRequests = (world: World) => requests(world).filter(isApproved)

export const requestWastes = table((world): RequestedWaste[] => firstRequests(world).flatMap(({ planNo, planStatus }) => wastesAcross(world)
  .filter(waste => waste.planNo === planNo)
  .map((waste) => {
    const agreeOutNum = ['5', '7'].includes(planStatus) ? waste.outNum : '0'
    return { ...waste, packageType: '1', surplusNumber: waste.outNum, oldOutNum: waste.outNum, agreeOutNum, outNum: agreeOutNum }
  })))

/** The wastes of approved requests. */
export function agreedWastes(world: World) {
  const approved = approvedRequests(world).map(({ planNo }) => planNo)
  return requestWastes(world).filter(({ planNo }) => approved.includes(planNo))
}

/** Manifests refer to a plan's waste by either of its keys. */
export function planWasteNamed(world: World, key: unknown) {
  return [...planWastes(world), ...agreedWastes(world)].find(({ id, pkId }) => key === id || key === pkId)
}

/** The plan or request to which a waste belongs. */
export function planOf(world: World, waste: PlanWaste): TransferPlan {
  const offers = planWastes(world).includes(waste) ? plans(world) : requests(world)
  return offers.find(({ planNo }) => planNo === waste.planNo)!
}
