import type { Context } from 'hono'
import type { NationalManifestCarrier, NationalManifestDetails, NationalManifestWaste } from '../../../src/ui/manifest/nationalManifests'
import type { Database } from '../../db'
import type { StoredLine, StoredManifest } from '../manifests/manifests'
import { bodyOf, envelope } from '../../api'
import { weightOf } from '../ledgers/labels'
import { wasteCatalogue } from '../ledgers/wastes'
import { nationalManifest } from './nationalManifests'

/** The national manifest service: returns each reported manifest with its own field names, without a sign-in. */
export const nationalBills = {
  '/national/commonBillList/getBillForDetails': detailsHandler('1'),
  '/national/commonBillList/getBillForKSAppDetails': detailsHandler('2'),
}

function detailsHandler(tranManifestType: string) {
  return async (db: Database, c: Context) => {
    const { countryPlanNo } = await bodyOf(c)
    const manifest = countryPlanNo && nationalManifest(db, countryPlanNo, tranManifestType)
    return c.json(await envelope(() => manifest && billOf(manifest)))
  }
}

function billOf(manifest: StoredManifest): NationalManifestDetails {
  return {
    countryPlanNo: manifest.resPaperno!,
    zyjhbh: manifest.planno,
    wfycdwmc: manifest.cunitname,
    yjlxdh: manifest.urgenttel,
    wfycdwdz: manifest.cunitAddress,
    wfycdwlxr: manifest.clinkman,
    wfycdwlxrsj: manifest.clinkmantel,
    wfycrq: manifest.ltime,
    fwsz: manifest.wasteList.map(wasteOf),
    yssz: [carrierOf(manifest)],
    wfjsdwmc: manifest.junitname,
    jsqyxkz: manifest.buslicense,
    wfjsdz: manifest.munitaddress,
    wfjsdwlxr: manifest.jlinkman,
    wfjsdwlxrsj: manifest.jlinkmantel,
    jsdwjsrq: manifest.jtime,
  }
}

function carrierOf(manifest: StoredManifest): NationalManifestCarrier {
  return {
    ysdwmc: manifest.yunitname,
    ysdwdlyszh: manifest.ylicense,
    ysdwdz: manifest.yunitAddress,
    ysdwlxrsj: manifest.ylinkmantel,
    jsy: manifest.drivername,
    jsysj: manifest.drivertel,
    ysgj: manifest.isGreen === '1' ? '2' : '1',
    yscph: manifest.platenumbe,
    ysqd: manifest.cunitAddress,
    ysqssj: manifest.starttime,
    tjds: manifest.others,
    yszd: manifest.munitaddress,
    ysddsj: manifest.arrivetime,
  }
}

/** The national platform's codes, by the province's codes. */
const packages: Record<string, string> = { 1: '1', 2: '2', 3: '0', 4: '3' }
const discrepancies: Record<string, string> = { 1: '3', 2: '0', 3: '2', 4: '1', 5: '4' }
const decisions: Record<string, string> = { 0: '1', 1: '3' }

function wasteOf(line: StoredLine): NationalManifestWaste {
  return {
    fwmc: line.wastename,
    fwdm: line.wastecode,
    xz: line.dangerouschar,
    xt: line.physical,
    yhcf: String(line.wasteOther ?? wasteCatalogue.find(({ wasteName }) => wasteName === line.wastename)?.hazardousName ?? ''),
    bzlx: packages[line.containertype ?? ''],
    bzlxqt: '其他',
    bzsl: String(line.packagenumber ?? ''),
    zysl: weightOf(line.outnum, line),
    sfczzdcy: discrepancies[line.discrepancies ?? ''],
    sfczzdcyjs: line.differdescription,
    wfjsdwclyj: decisions[line.receptionopinion ?? ''],
    lyczfs: line.disposal,
    qrlyczfs: line.disposaltype,
    jssl: line.receptionmass ? weightOf(line.receptionmass, line) : undefined,
  }
}
