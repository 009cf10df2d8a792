import type { NationalEnterprise as Registered } from '../../../src/records/enterprise'
import type { Call } from '../../api'
import type { Database } from '../../db'
import { levelsOf } from '../../../src/records/areas'
import { refuse } from '../../api'
import { areaTree, fullNameOf, isWithin } from '../../areas'
import { industryTables } from '../../industries'
import { enterpriseOf } from '../../people'
import { enterpriseRegister } from '../accounts/enterpriseRegister'

/** An enterprise in the national register. */
export interface NationalEnterprise extends Registered {
  yzbm: string
  /** Id of the app's enterprise whose wastes, reports and permits it copies; the app's own enterprises are their own model. */
  model: string
}

/** The app's enterprises, each with the name ending of the generated enterprises that are modelled on it. */
const kinds: Record<string, string> = {
  E1001: '精密机械有限公司',
  E1002: '电镀有限公司',
  E1003: '汽车维修有限公司',
  E1004: '涂料有限公司',
  E1005: '矿业有限公司',
  E1006: '生猪养殖场',
  E1007: '石化有限公司',
  E1008: '热电有限公司',
  E1009: '船舶修造有限公司',
  E1010: '电子线路有限公司',
  E1011: '蓄电池有限公司',
  E1012: '制药有限公司',
  E1013: '特钢有限公司',
  E1014: '印刷包装有限公司',
  E2001: '环保处置有限公司',
  E2002: '资源利用有限公司',
  E3001: '危险品运输有限公司',
  E4001: '医院',
  E5005: '再生铅有限公司',
  E7001: '食品包装有限公司',
}

const firstCharacters = [...'恒泰华瑞金盛宏兴永安天正长顺东方新中德广']
const secondCharacters = [...'达源丰泽利通康宁和信益诚远航峰业明辉隆昌强创晟润腾']
const surnames = [...'赵钱孙李周吴郑王冯陈卫蒋沈韩杨朱秦许何吕']
const givenNames = ['建国', '秀英', '伟', '丽', '志强', '敏', '静', '磊', '洋', '艳', '勇', '军', '杰']

const counties = areaTree().flatMap(province => province.children!.flatMap(city => city.children!))

let generatedEnterprises: NationalEnterprise[] | undefined

/** 10,000 generated enterprises that exist only in the national lists. Created on first use, the same in every database. */
function generateEnterprises(appEnterprises: NationalEnterprise[]) {
  const models = Object.entries(kinds).map(([id, kind]) => ({ kind, row: appEnterprises.find(({ qybh }) => qybh === id)! }))
  return generatedEnterprises ??= Array.from({ length: firstCharacters.length * secondCharacters.length * models.length }, (_, index) => {
    const nameIndex = Math.floor(index / models.length)
    const { kind, row } = models[index % models.length]
    const { value: area, label } = counties[(index + nameIndex) % counties.length]
    const [dwszsf, dwszcs, dwszqx] = levelsOf(area)
    const serial = String(index + 1).padStart(5, '0')
    const contact = surnames[nameIndex % surnames.length] + givenNames[index % givenNames.length]
    return {
      ...row,
      qybh: `N${serial}`,
      dwmc: `${label.slice(0, -1)}${firstCharacters[nameIndex % firstCharacters.length]}${secondCharacters[Math.floor(nameIndex / firstCharacters.length)]}${kind}`,
      zzjgdm: `91${area}MA7${serial}0X`,
      fddbr: contact,
      lxr: contact,
      lxrsj: `139010${serial}`,
      dwszsf,
      dwszcs,
      dwszqx,
      dwdz: `${fullNameOf(area)}工业园${1 + index % 98}号`,
      yzbm: area,
    }
  })
}

const copiedFields = ['qybh', 'dwmc', 'dwszsf', 'dwszcs', 'dwszqx', 'dwdz', 'fddbr', 'lxr', 'lxrsj', 'sfwfcsy', 'sfyfcsy', 'sfybgycsy', 'sfwfjy', 'sfhmwfjy', 'sfwfys', 'hyfl3', 'hyfl4', 'jd', 'wd', 'yzbm']

/** The app's own enterprises come first, then the generated ones. */
function nationalEnterprises(db: Database): NationalEnterprise[] {
  const { hyfl1: classes } = industryTables()
  const appEnterprises = enterpriseRegister(db).map((row: Record<string, any>) => ({
    ...Object.fromEntries(copiedFields.map(field => [field, row[field]])),
    zzjgdm: row.tyshxydm,
    lbmc1: classes[row.hyfl1],
    gllb: row.gllb ? String(Number(row.gllb) + 1) : '',
    model: row.qybh,
  }) as NationalEnterprise)
  return [...appEnterprises, ...generateEnterprises(appEnterprises)]
}

/** Returns a function that picks a generated producer and operator, modelled on two of the app's enterprises, in one province or in two. */
export function pairing(db: Database) {
  const generatedByModel = new Map(Object.keys(kinds).map(model => [model, nationalEnterprises(db).filter(row => row.model === model && row.qybh !== model)]))
  return (from: string, to: string, isCrossProvince: boolean, index: number): (NationalEnterprise | undefined)[] => {
    const producers = generatedByModel.get(from) ?? []
    const producer = producers[7 * index % producers.length]
    const operators = (generatedByModel.get(to) ?? []).filter(({ dwszsf }) => (dwszsf !== producer?.dwszsf) === isCrossProvince)
    return [producer, operators[index % operators.length]]
  }
}

/** The province whose records an authority sees; empty at the national level, which sees all. */
export function visibleProvince({ db, account }: Call) {
  if (!account.authority)
    refuse('没有权限查看')
  return levelsOf(enterpriseOf(db, account.enterprise)!.area)[0]
}

/** An enterprise sees itself; the authorities of a province, a city or a county see their province. */
export function visibleEnterprises({ db, account }: Call, rows = nationalEnterprises(db)) {
  if (!account.authority)
    return rows.filter(({ qybh }) => qybh === account.enterprise)
  const [province] = levelsOf(enterpriseOf(db, account.enterprise)!.area)
  return rows.filter(({ dwszsf }) => !province || dwszsf === province)
}

/** The enterprises of an area, given by its province, city and county, whose name contains a text. */
export function matchingEnterprises(call: Call, name: unknown, ...areas: unknown[]) {
  const text = String(name ?? '').trim()
  return visibleEnterprises(call).filter(({ dwmc, dwszqx }) => dwmc.includes(text) && areas.every(area => isWithin(dwszqx, String(area ?? ''))))
}

export function enterpriseNamed(call: Call, qybh: unknown): NationalEnterprise {
  return visibleEnterprises(call).find(row => row.qybh === qybh) ?? refuse('没有找到该企业')
}
