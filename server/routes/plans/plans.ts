import type { TransferPlan as Plan, PlanWaste as PlannedWaste } from '../../../src/records/plan'
import type { Database } from '../../db'
import dayjs from 'dayjs'
import { levelsOf } from '../../../src/records/areas'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { batteryCode, idOfWaste, managementPlanOf, rags, wasteCatalogue } from '../ledgers/wastes'
import { permitOf } from './permits'

export interface TransferPlan extends Plan {
  resPlanNo: string
  tranType: '1' | '2'
  /** "1" ordinary, "2" medical, "3" batteries of a transfer point. */
  planType: '1' | '2' | '3'
  /** "7": approved. */
  planStatus: string
  /** The account of the remote warehouse that ships under the plan instead of the producer. */
  warehouseId?: string
}

/** One waste of a plan or request. What is left of it follows from the manifests. */
export interface PlanWaste extends Omit<PlannedWaste, 'surplusNumber'> {
  id: string
  pkId: string
  wasteId: string
  physical: string
  /** The total quantity allowed. */
  outNum: string
}

const year = dayjs().year()
export const planNumber = (serial: string) => `JH${year}${serial}`

function plan(db: Database, serial: string, enterId: string, manageEnterId: string, more: Partial<TransferPlan> = {}): TransferPlan {
  const producer = enterpriseOf(db, enterId)!
  const operator = enterpriseOf(db, manageEnterId)!
  const manageId = managementPlanOf({ enterid: enterId, years: String(year) })
  const [provinceCode, cityCode, countyCode] = levelsOf(producer.area)
  const [manageProvinceCode, manageCityCode, manageCountyCode] = levelsOf(operator.area)
  return {
    planNo: planNumber(serial),
    resPlanNo: `GJ${year}${producer.area}${serial}`,
    tranType: provinceCode === manageProvinceCode ? '1' : '2',
    planType: '1',
    planStatus: '7',
    managerplanId: manageId,
    manageId,
    enterId,
    unitName: producer.name,
    unitAddress: producer.address,
    provinceCode,
    cityCode,
    countyCode,
    linkMan: producer.contact,
    linkManPhone: producer.phone,
    emergencyCall: '0660-5550119',
    planBeginTime: `${year}-01-01 00:00:00`,
    planEndTime: `${year}-12-31 23:59:59`,
    manageEnterId,
    manageUnitName: operator.name,
    manageBusilicense: permitOf(db, manageEnterId)!.licenseNo,
    manageUnitAddress: operator.address,
    manageProvinceCode,
    manageCityCode,
    manageCountyCode,
    manageLinkMan: operator.contact,
    manageLinkManPhone: operator.phone,
    ...more,
  }
}

export const plans = table((db): TransferPlan[] => [
  plan(db, '1001', 'E1001', 'E2001'),
  plan(db, '1002', 'E1001', 'E2001'),
  plan(db, '1003', 'E1001', 'E2001', { managerplanId: undefined }),
  plan(db, '1004', 'E1001', 'E2002'),
  plan(db, '1005', 'E1001', 'E2002'),
  plan(db, '1006', 'E1001', 'E2002'),
  plan(db, '1007', 'E1001', 'E2004'),
  plan(db, '1101', 'E1002', 'E2001'),
  plan(db, '1102', 'E1002', 'E2002'),
  plan(db, '1103', 'E1002', 'E2004'),
  plan(db, '1201', 'E1007', 'E2001'),
  plan(db, '1202', 'E1004', 'E2001'),
  plan(db, '1203', 'E1012', 'E2004'),
  plan(db, '1204', 'E1007', 'E2004'),
  plan(db, '1205', 'E1004', 'E2002'),
  plan(db, '1206', 'E1012', 'E2001'),
  plan(db, '1207', 'E1010', 'E2001'),
  plan(db, '2001', 'E2001', 'E2002'),
  plan(db, '2101', 'E2002', 'E2001'),
  plan(db, '4001', 'E4001', 'E2001', { planType: '2' }),
  plan(db, '4002', 'E4001', 'E2001', { planType: '2', planBeginTime: `${year + 1}-01-01 00:00:00`, planEndTime: `${year + 1}-12-31 23:59:59` }),
  plan(db, '4101', 'E4002', 'E2001', { planType: '2' }),
  plan(db, '5001', 'E5002', 'E2001', { planType: '3' }),
  plan(db, '5002', 'E5003', 'E2001', { planType: '3' }),
  plan(db, '5003', 'E5005', 'E2001', { planType: '3' }),
  plan(db, '5004', 'E5005', 'E2001', { planType: '3' }),
  plan(db, '6001', 'E6001', 'E2001'),
  // The operator's own waste, kept in its remote warehouse.
  ...db.edition === 'belmar' ? [plan(db, '6002', 'E2001', 'E2001', { warehouseId: 'U6001' })] : [],
])

function wastesOf(serial: string, enterid: string, rows: [wasteName: string, outNum: string, disposalMethod: string][]): PlanWaste[] {
  return rows.map(([wasteName, outNum, disposalMethod], index) => {
    const catalogueEntry = wasteCatalogue.find(row => row.enterid === enterid && row.wasteName === wasteName)!
    const { wasteType, waste, wasteCode, physical, dangerousChar, unit } = catalogueEntry
    return {
      id: `PW${serial}${index + 1}`,
      pkId: `GW${serial}${index + 1}`,
      planNo: planNumber(serial),
      wasteId: idOfWaste(catalogueEntry),
      wasteType,
      waste,
      wasteName,
      wasteCode,
      physical,
      dangerousChar,
      disposalMethod,
      unit,
      outNum,
    }
  })
}

export const planWastes = table(() => [
  ...wastesOf('1001', 'E1001', [
    ['废矿物油', '30', 'R9'],
    ['废切削液', '12.5', 'D9'],
    ['废油漆桶', '200', 'D10'],
    [rags, '6', 'D10'],
    ['废活性炭', '5.5', 'D10'],
    ['废液压油', '60', 'R9'],
  ]),
  ...wastesOf('1002', 'E1001', [['废酸洗液', '3.2', 'D9']]),
  ...wastesOf('1003', 'E1001', [['废活性炭', '2', 'D1']]),
  ...wastesOf('1101', 'E1002', [['电镀污泥', '40', 'D1'], ['含铬废液', '8', 'D9'], ['废镀槽滤芯', '60', 'D10']]),
  ...wastesOf('1201', 'E1007', [['含油污泥', '400', 'R9'], ['废催化剂', '60', 'D1']]),
  ...wastesOf('1202', 'E1004', [['涂料废渣', '80', 'D10'], ['废清洗溶剂', '45', 'D10']]),
  ...wastesOf('1203', 'E1012', [['抗生素菌渣', '500', 'D10']]),
  ...wastesOf('4001', 'E4001', [['感染性废物', '36', 'D16'], ['损伤性废物', '9', 'D16'], ['药物性废物', '1.5', 'D16']]),
  ...wastesOf('4002', 'E4001', [['感染性废物', '40', 'D16'], ['损伤性废物', '10', 'D16']]),
  ...wastesOf('4101', 'E4002', [['感染性废物', '120', 'D16'], ['损伤性废物', '24', 'D16']]),
  ...wastesOf('5001', 'E5002', [['废铅蓄电池', '80', 'S'], ['废铅蓄电池（破损）', '4', 'S']]),
  ...wastesOf('5002', 'E5002', [['废铅蓄电池', '50', 'S']]).map(row => ({ ...row, wasteCode: batteryCode })),
  ...wastesOf('5003', 'E5005', [['废铅蓄电池', '120', 'S']]),
  ...wastesOf('5004', 'E5005', [['废铅蓄电池', '25', 'S']]),
  ...wastesOf('6001', 'E6001', [['废矿物油', '25', 'R9'], ['废油漆桶', '300', 'D10']]),
  ...wastesOf('6002', 'E6001', [['废活性炭', '10', 'D10'], ['废矿物油', '10', 'R9']]),
])

/** The wastes of cross-province plans. They can only be moved under a request that both provinces have agreed to. */
export const crossProvinceWastes = table(() => [
  ...wastesOf('1004', 'E1001', [['废矿物油', '20', 'R9'], ['废液压油', '40', 'R9'], ['废酸洗液', '15', 'D9']]),
  ...wastesOf('1005', 'E1001', [['废活性炭', '3', 'R9']]),
  ...wastesOf('1006', 'E1001', [['废切削液', '18', 'R9'], ['废油漆桶', '120', 'R9'], ['废活性炭', '4.5', 'R9']]),
  ...wastesOf('1007', 'E1001', [['废酸洗液', '25', 'D9']]),
  ...wastesOf('1102', 'E1002', [['电镀污泥', '60', 'R4'], ['废镀槽滤芯', '80', 'R4']]),
  ...wastesOf('1103', 'E1002', [['含铬废液', '12', 'D9']]),
  ...wastesOf('1204', 'E1007', [['废催化剂', '35', 'R4']]),
  ...wastesOf('1205', 'E1004', [['废清洗溶剂', '20', 'R9'], ['涂料废渣', '16.5', 'D10']]),
  ...wastesOf('1206', 'E1012', [['抗生素菌渣', '90', 'D10']]),
  ...wastesOf('1207', 'E1010', [['含铜蚀刻废液', '48', 'R4']]),
  ...wastesOf('2001', 'E2001', [['焚烧飞灰', '120', 'R4'], ['废包装桶', '400', 'R9']]),
  ...wastesOf('2101', 'E2002', [['含铅废渣', '30', 'D1'], ['废矿物油', '6', 'R9']]),
])
