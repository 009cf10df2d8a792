import type { Database } from '../../db'
import { add, round, unitName } from '../../../src/records/quantities'
import { codeTables } from '../../codeTables'
import { barrels } from '../../rows'
import { selfDisposalFacilities, storeFacilities } from '../ledgers/facilities'
import { ledger } from '../ledgers/ledger'
import { outbounds } from '../ledgers/ledgerSeed'
import { inbounds, treatments } from '../ledgers/received'
import { acceptedWastes, isHandedOver, manifests } from '../manifests/manifests'
import { isOperator, permits } from '../plans/permits'
import { requests, requestWastes } from '../plans/requests'

export interface Finding {
  enterid: string
  /** "1" yellow, "2" red. */
  warninglevel: string
  warningcontent: string
  /** The text or code that the filter for this kind of warning searches. */
  subject?: string
  /** How far the value lies above the yellow limit. */
  excess: number
}

interface Rule {
  /** The rule's description, which the list shows. */
  description: string
  /** The enterprise has to explain itself before the authority handles the warning. */
  isExplanationRequired?: boolean
  /** Its limits are days. */
  hasDayLimits?: boolean
  find: (db: Database) => Finding[]
}

/** A value below the yellow limit gives no finding. */
function graded(value: number, [yellow, red]: [number, number], finding: Omit<Finding, 'warninglevel' | 'warningcontent' | 'excess'>, ...content: string[]): Finding[] {
  return value < yellow ? [] : [{ ...finding, warninglevel: value < red ? '1' : '2', warningcontent: content.join('<br>'), excess: value - yellow }]
}

const groupsOf = <T>(rows: T[], key: (row: T) => string) => [...new Set(rows.map(key))].map(value => rows.filter(row => key(row) === value))

const isWeighed = ({ unit }: { unit?: unknown }) => String(unit) !== barrels

/** The storage ledger of the producers, waste by waste. */
function storedWastes(db: Database) {
  const entries = ledger(db).filter(({ enterid }) => !isOperator(db, enterid)).map(entry => ({ ...entry, age: db.seededAt.diff(entry.intime, 'day') }))
  return groupsOf(entries, ({ enterid, wastename, wastecode }) => [enterid, wastename, wastecode].join()).map((entries) => {
    const [{ enterid, wastename, wastecode, unit }] = entries
    return { enterid, wastename, unit, entries, subject: `${wastename} ${wastecode}` }
  })
}

/** Requests of which 20% or more of the agreed quantity has already been moved. */
function crossProvinceFindings(db: Database, party: 'enterId' | 'manageEnterId') {
  return requests(db).filter(({ planStatus }) => planStatus === '7').flatMap((request) => {
    const agreed = add(...requestWastes(db).filter(row => row.planNo === request.planNo && isWeighed(row)).map(({ agreeOutNum }) => agreeOutNum))
    const moved = add(...manifests(db)
      .filter(({ planno, status }) => planno === request.planNo && status !== '7')
      .flatMap(({ wasteList }) => acceptedWastes(wasteList).filter(isWeighed).map(({ outnum }) => outnum)))
    return graded(moved / agreed * 100, [20, 90], { enterid: request[party], subject: request.resPlanNo }, `商请编号：${request.resPlanNo}`, `商请量${agreed}吨，已转移${moved}吨`)
  })
}

function storageFindings(days: number, limits: [number, number], enterid: string, wastename: unknown, wastecode: unknown, batch: unknown) {
  return graded(days, limits, { enterid, subject: `${wastename} ${wastecode}` }, `废物名称：${wastename}`, `批次${batch}已贮存${days}天`)
}

/** The rules that the servers check every day, by the code of the kind of warning. */
export const rules: Record<string, Rule> = {
  1: {
    description: '每天执行，近30天产生量比此前30天增加10%进行黄色预警，增加50%进行红色预警。',
    isExplanationRequired: true,
    find: db => storedWastes(db).flatMap(({ enterid, wastename, unit, entries, subject }) => {
      const [recent, before] = [0, 30].map(from => add(...entries.filter(({ age }) => age >= from && age < from + 30).map(({ inboundnum }) => inboundnum)))
      return before ? graded((recent - before) / before * 100, [10, 50], { enterid, subject }, `废物名称：${wastename}`, `近30天产生${recent}${unitName(unit)}，此前30天产生${before}${unitName(unit)}`) : []
    }),
  },
  2: {
    description: '每天执行，危险废物30天未产生进行黄色预警，60天未产生进行红色预警。',
    hasDayLimits: true,
    isExplanationRequired: true,
    find: db => storedWastes(db).flatMap(({ enterid, wastename, entries, subject }) => {
      const days = Math.min(...entries.map(({ age }) => age))
      return graded(days, [30, 60], { enterid, subject }, `废物名称：${wastename}`, `已${days}天未产生`)
    }),
  },
  10: {
    description: '每天执行，一种危险废物贮存量达到3吨（30桶）进行黄色预警，达到10吨（50桶）进行红色预警。',
    isExplanationRequired: true,
    find: db => storedWastes(db).flatMap(({ enterid, wastename, unit, entries }) => {
      const surplus = add(...entries.map(({ surplus }) => surplus))
      return graded(surplus, String(unit) === barrels ? [30, 50] : [3, 10], { enterid, subject: String(unit) }, `废物名称：${wastename}`, `当前贮存量${surplus}${unitName(unit)}`)
    }),
  },
  12: {
    description: '每天执行，自行利用处置量低于设施能力的10%进行黄色预警，未利用处置进行红色预警。',
    isExplanationRequired: true,
    find: db => selfDisposalFacilities(db).filter(({ enterid }) => !isOperator(db, enterid)).flatMap(({ id, enterid, facilityName, facilityAbility }) => {
      const used = add(...outbounds(db).filter(({ storage }) => storage === id).flatMap(({ wasteResult }) => wasteResult.filter(isWeighed).map(({ outNum }) => outNum)))
      return graded(100 - used / Number(facilityAbility) * 100, [90, 100], { enterid }, `设施名称：${facilityName}`, `年能力${facilityAbility}吨，已利用处置${used}吨`)
    }),
  },
  11: {
    description: '每天执行，危险废物贮存45天进行黄色预警，贮存75天进行红色预警。',
    hasDayLimits: true,
    isExplanationRequired: true,
    find: db => storedWastes(db).flatMap(({ enterid, entries }) => entries
      .filter(({ surplus }) => Number(surplus))
      .flatMap(({ age, wastename, wastecode, batchnumber }) => storageFindings(age, [45, 75], enterid, wastename, wastecode, batchnumber))),
  },
  15: {
    description: '每天执行，有库存且10天未转移进行黄色预警，30天未转移进行红色预警。',
    hasDayLimits: true,
    isExplanationRequired: true,
    find: db => groupsOf(storedWastes(db), ({ enterid }) => enterid).flatMap((wastes) => {
      const [{ enterid }] = wastes
      const transferAges = manifests(db).filter(manifest => manifest.enterid === enterid && isHandedOver(manifest)).map(({ createDate }) => db.seededAt.diff(createDate, 'day'))
      const stockAges = wastes.flatMap(({ entries }) => entries).filter(({ surplus }) => Number(surplus)).map(({ age }) => age)
      const days = stockAges.length ? Math.min(Math.max(...stockAges), ...transferAges) : 0
      return graded(days, [10, 30], { enterid }, `已${days}天未转移危险废物`)
    }),
  },
  21: {
    description: '每天执行，跨省转出量达到商请量的20%进行黄色预警，达到90%进行红色预警。',
    isExplanationRequired: true,
    find: db => crossProvinceFindings(db, 'enterId'),
  },
  20: {
    description: '每天执行，跨省转入量达到商请量的20%进行黄色预警，达到90%进行红色预警。',
    isExplanationRequired: true,
    find: db => crossProvinceFindings(db, 'manageEnterId'),
  },
  7: {
    description: '每天执行，联单填领后2天未办结进行黄色预警，5天未办结进行红色预警。',
    hasDayLimits: true,
    find: db => manifests(db).filter(({ status }) => ['1', '2', '3', '4'].includes(status)).flatMap(({ jenterid, paperno, createDate }) => {
      const days = db.seededAt.diff(createDate, 'day')
      return graded(days, [2, 5], { enterid: jenterid, subject: paperno }, `联单编号：${paperno}`, `填领${days}天未办结`)
    }),
  },
  5: {
    description: '每天执行，近30天利用处置量低于月均能力的50%进行黄色预警，低于10%进行红色预警。',
    find: db => storeFacilities(db).filter(({ type }) => type === '2').flatMap(({ enterid, facilityname, disposalmethod, facilityAbility }) => {
      const received = new Set(inbounds(db).filter(row => row.enterid === enterid && row.disposal === disposalmethod && isWeighed(row)).map(({ id }) => id))
      const treated = add(...treatments(db).filter(({ receivedId, outtime }) => received.has(receivedId) && db.seededAt.diff(outtime, 'day') < 30).map(({ quantity }) => quantity))
      const monthly = round(Number(facilityAbility) / 12, 2)
      return graded(100 - treated / monthly * 100, [50, 90], { enterid, subject: disposalmethod }, `设施名称：${facilityname}`, `利用处置方式：${codeTables.czlyfs[disposalmethod]}`, `月均能力${monthly}吨，近30天利用处置${treated}吨`)
    }),
  },
  22: {
    description: '',
    hasDayLimits: true,
    find: db => permits(db).filter(({ isEnable }) => isEnable === '1').flatMap(({ enterId, licenseNo, validEndDate }) =>
      graded(db.seededAt.diff(validEndDate, 'day'), [-90, -30], { enterid: enterId }, `许可证编号：${licenseNo}`, `有效期至${validEndDate.slice(0, 10)}`)),
  },
  23: {
    description: '每天执行，经营单位危险废物贮存30天进行黄色预警，贮存90天进行红色预警。',
    hasDayLimits: true,
    isExplanationRequired: true,
    find: db => inbounds(db).filter(({ status, sysSource }) => sysSource !== '3' && status !== '2').flatMap(({ enterid, intime, wastename, wastecode, batchnumber }) =>
      storageFindings(db.seededAt.diff(String(intime), 'day'), [30, 90], enterid, wastename, wastecode, batchnumber)),
  },
}
