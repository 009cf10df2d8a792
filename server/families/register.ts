import type { Enterprise } from '../people'
import { levelsOf } from '../areas'
import { siteOf } from '../geography'
import { industryLevels } from '../industries'
import { accounts, enterprises } from '../people'
import { table } from '../world'
import { carrierRow } from './carriers'

/** Industry, scale ("0" large to "2" small) and management category ("0" key supervision to "2" registered). */
const profiles: Record<string, [industry: string, scale: string, category: string]> = {
  E1001: ['C3484', '1', '0'],
  E1002: ['C3360', '1', '0'],
  E2001: ['N7724', '0', '0'],
  E2002: ['C4210', '0', '0'],
  E3001: ['G5435', '1', ''],
  E4001: ['Q8411', '0', '1'],
  E4002: ['N7724', '2', '1'],
  E5001: ['F5191', '2', '2'],
  E5002: ['F5191', '2', '1'],
  E5003: ['F5191', '1', '1'],
  E6001: ['G5949', '1', '1'],
  E7001: ['C2926', '1', '2'],
}

/** A role of one of its users makes an enterprise one of its kind. */
const kinds: Record<string, string> = {
  sfwfcsy: 'wxfwcsy',
  sfyfcsy: 'ylfwcsy',
  sfybgycsy: 'gygfcsy',
  sfwswncsy: 'wswncsy',
  sfwfjy: 'jydw',
  sfhmwfjy: 'hmjy',
  sfwfys: 'ysdw',
  sfdcjzzyd: 'dcjzzyd',
}

function kindsOf(enterprise: string) {
  const roles = accounts.filter(account => account.enterprise === enterprise).flatMap(({ roles }) => roles)
  return Object.fromEntries(Object.entries(kinds).map(([kind, role]) => [kind, roles.includes(role) ? '1' : '']))
}

function transportFields(id: string) {
  return {
    tranType: '2,3',
    tranScope: '10,12',
    transQualification: carrierRow(id).transQualification,
    licenseTimeStart: '2021-03-01 00:00:00',
    licenseTimeEnd: '2031-02-28 00:00:00',
    approvalResult: '1',
  }
}

function registerRow({ id, name, area, address, contact, phone }: Enterprise) {
  const [industry, qygm, gllb] = profiles[id]
  const [province, city, county] = levelsOf(area)
  const [jd, wd] = siteOf(id).map(String)
  const zzjgdm = `MA66${id.slice(1)}X`
  const tyshxydm = `91${area}${zzjgdm}K`
  const is = kindsOf(id)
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
    qygm,
    gllb,
    fddbr: contact,
    lxr: contact,
    lxrsj: phone,
    lxrdzyx: `${id.toLowerCase()}@example.cn`,
    hjjsfzr: contact,
    lxrdh: phone,
    hpwj: `环审〔2019〕${id.slice(1)}号`,
    pwwj: `${tyshxydm}001V`,
    ...is,
    ...is.sfwfys && transportFields(id),
  }
}

/** The register of enterprises; authorities are not in it. */
export const register = table(() => enterprises.filter(({ id }) => id in profiles).map(registerRow))
