import type { CrossProvinceRequest as Request, RequestedWaste as Requested } from '../../../src/records/crossProvinceRequest'
import type { Database } from '../../db'
import type { PlanWaste, TransferPlan } from './plans'
import { dateTimePattern } from '../../../src/records/dates'
import { table } from '../../db'
import { drawLicence } from '../../drawings'
import { sampleImage } from '../accounts/uploads'
import { permitOf } from './permits'
import { crossProvinceWastes, planNumber, plans, planWastes } from './plans'

/** A plan has only one request at a time, so the plan's number identifies the request too. */
export type CrossProvinceRequest = Request & TransferPlan

/** `outNum`, the quantity allowed, is 0 until the receiving province agrees. */
export type RequestedWaste = Requested & PlanWaste

/** The documents with which a producer files a request. */
function documentsOf(db: Database, { planNo, unitName, manageUnitName, manageBusilicense }: TransferPlan) {
  const papers: [title: string, facts: Record<string, string>][] = [
    ['利用处置方式说明', { 接受人: manageUnitName, 计划编号: planNo }],
    ['危险废物经营许可证', { 单位名称: manageUnitName, 许可证编号: manageBusilicense }],
    ['委托利用处置合同', { 移出人: unitName, 接受人: manageUnitName }],
    ['移出地要求的材料', { 移出人: unitName, 计划编号: planNo }],
  ]
  return Object.fromEntries(papers.map(([title, facts], index) => {
    const { id } = sampleImage(db, `${planNo}${title}`, `${title}.svg`, drawLicence(title, facts))
    return [`uploadFile${index + 1}`, id]
  }))
}

export const requestNumber = ({ provinceCode }: TransferPlan, year: number, serial: string) => `KS${year}${provinceCode}${serial}`

function request(db: Database, serial: string, planSerial: string, planStatus: string, daysAgo: number): CrossProvinceRequest {
  const plan = plans(db).find(({ planNo }) => planNo === planNumber(planSerial))!
  return {
    ...plan,
    pkId: `SQ${serial}`,
    planStatus,
    resPlanNo: requestNumber(plan, db.seededAt.year(), serial),
    discussStratTime: db.seededAt.subtract(daysAgo, 'day').format(dateTimePattern),
    startPlace: plan.unitAddress,
    endPlace: plan.manageUnitAddress,
    midProvince: '青岚省、云泽省',
    manageExpiryDate: permitOf(db, plan.manageEnterId)?.validEndDate,
    ...documentsOf(db, plan),
  }
}

/** Requests at different stages, for the authorities of both provinces. */
export function requestSeed(db: Database): CrossProvinceRequest[] {
  return [
    request(db, '0005', '1102', '1', 1),
    request(db, '0006', '1207', '1', 2),
    request(db, '0007', '1204', '3', 4),
    request(db, '0008', '1206', '3', 5),
    request(db, '0009', '1205', '5', 9),
    request(db, '0004', '1005', '6', 30),
    request(db, '0001', '1004', '7', 90),
    request(db, '0002', '2001', '7', 95),
    request(db, '0003', '2101', '7', 98),
  ]
}

export const requests = table(requestSeed)

/** Both provinces have agreed to it, and manifests can be filled from it. */
const isApproved = ({ planStatus }: CrossProvinceRequest) => planStatus === '7'

/** It can be filed anew. */
export const isRejected = ({ planStatus }: CrossProvinceRequest) => ['4', '6'].includes(planStatus)

export const approvedRequests = (db: Database) => requests(db).filter(isApproved)

export const requestWastes = table((db): RequestedWaste[] => requestSeed(db).flatMap(({ planNo, planStatus }) => crossProvinceWastes(db)
  .filter(waste => waste.planNo === planNo)
  .map((waste) => {
    const agreeOutNum = ['5', '7'].includes(planStatus) ? waste.outNum : '0'
    return { ...waste, packageType: '1', surplusNumber: waste.outNum, oldOutNum: waste.outNum, agreeOutNum, outNum: agreeOutNum }
  })))

/** The wastes of approved requests. */
export function agreedWastes(db: Database) {
  const approved = approvedRequests(db).map(({ planNo }) => planNo)
  return requestWastes(db).filter(({ planNo }) => approved.includes(planNo))
}

/** Manifests refer to a plan's waste by either of its keys. */
export function planWasteNamed(db: Database, key: unknown) {
  return [...planWastes(db), ...agreedWastes(db)].find(({ id, pkId }) => key === id || key === pkId)
}

/** The plan or request to which a waste belongs. */
export function planOf(db: Database, waste: PlanWaste): TransferPlan {
  const candidates = planWastes(db).includes(waste) ? plans(db) : requests(db)
  return candidates.find(({ planNo }) => planNo === waste.planNo)!
}
