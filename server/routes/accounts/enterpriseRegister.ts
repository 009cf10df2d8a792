import type { Database } from '../../db'
import type { Enterprise } from '../../people'
import { levelsOf } from '../../../src/records/areas'
import { positionOf } from '../../geography'
import { industryLevels } from '../../industries'
import { accounts, enterprises } from '../../people'
import { carrierRow } from '../transport/carrierRow'
import { examinedState } from '../transport/examinations'

/** An enterprise is of a kind if one of its users has a role of that kind. Enterprises under assessment (`gfhkhqy`) count as producers of hazardous waste. */
const kinds = {
  sfwfcsy: 'wxfwcsy,gfhkhqy',
  sfyfcsy: 'ylfwcsy',
  sfybgycsy: 'gygfcsy',
  sfwswncsy: 'wswncsy',
  sfwfjy: 'jydw',
  sfhmwfjy: 'hmjy',
  sfwfys: 'ysdw',
  sfdcjzzyd: 'dcjzzyd',
}

function kindsOf(db: Database, enterprise: string) {
  const roles = accounts(db).filter(account => account.enterprise === enterprise).flatMap(({ roles }) => roles)
  return Object.fromEntries(Object.entries(kinds).map(([kind, role]) => [kind, role.split(',').some(one => roles.includes(one)) ? '1' : ''])) as Record<keyof typeof kinds, string>
}

function transportFields(db: Database, id: string) {
  return {
    tranType: '2,3',
    tranScope: '10,12',
    transQualification: carrierRow(db, id).transQualification,
    licenseTimeStart: '2021-03-01 00:00:00',
    licenseTimeEnd: '2031-02-28 00:00:00',
    approvalResult: examinedState(db, id),
  }
}

function registerRow(db: Database, { id, name, area, address, contact, phone, industry = '', scale, category }: Enterprise) {
  const [province, city, county] = levelsOf(area)
  const [jd, wd] = positionOf(db, id).map(String)
  const zzjgdm = `MA66${id.slice(1)}X`
  const tyshxydm = `91${area}${zzjgdm}K`
  const kindFlags = kindsOf(db, id)
  return {
    qybh: id,
    dwmc: name,
    tyshxydm,
    zzjgdm,
    dwszsf: province,
    dwszcs: city,
    dwszqx: county,
    dwdz: address,
    zcsf: province,
    zccs: city,
    zcqx: county,
    zcdz: address,
    jd,
    wd,
    yzbm: area,
    ...industryLevels(industry),
    qygm: scale,
    gllb: category,
    fddbr: contact,
    lxr: contact,
    lxrsj: phone,
    lxrdzyx: `${id.toLowerCase()}@example.cn`,
    hjjsfzr: contact,
    lxrdh: phone,
    hpwj: `环审〔2019〕${id.slice(1)}号`,
    pwwj: `${tyshxydm}001V`,
    ...kindFlags,
    ...kindFlags.sfwfys && transportFields(db, id),
  }
}

/** All enterprises, including those added since the start, but no authorities. */
export const enterpriseRegister = (db: Database) => enterprises(db).filter(({ id }) => id.startsWith('E')).map(row => registerRow(db, row))
