import { firstFailure } from '../../../records/checks'
import { isQuantity, isWhole } from '../../../records/quantities'

/** The manifest that an authority files for a producer, without its waste. */
export function newManifest(cunitname: string) {
  return {
    cunitname,
    cunitAddress: '',
    countrycode: '',
    clinkman: '',
    clinkmantel: '',
    cphone: '',
    urgenttel: '',
    isGreen: '0',
    dataSource: '4',

    yenterid: '',
    yunitname: '',
    tranUnitName: '',
    yunitAddress: '',
    ylicense: '',
    ylinkman: '',
    ylinkmantel: '',
    yphone: '',
    tranLatitude: '',
    yprovincecode: '',
    ycitycode: '',
    ycountrycode: '',

    jenterid: '',
    junitname: '',
    manageUnitName: '',
    buslicense: '',
    jprovincecode: '',
    jcitycode: '',
    jcountrycode: '',
    jlinkman: '',
    munitlinkman: '',
    jlinkmantel: '',
    jphone: '',
    munitlinkpho: '',
    munitaddress: '',
    manageExpiryDate: '',
    manageWasteType: '',
  }
}

export function newWaste() {
  return {
    wastecode: '',
    wastetype: '',
    wastexx: '',
    dangerouschar: '',
    dangerouscharArr: [] as string[],
    wastename: '',
    wasteOther: '',
    waste: '',
    physical: '',
    containertype: '',
    packagenumber: '',
    outnum: '',
    unit: '3',
    disposal: '',
  }
}

export type SubstituteManifest = ReturnType<typeof newManifest>
export type SubstituteWaste = ReturnType<typeof newWaste>

/** A transport unit in the register. */
export interface TransportUnit {
  qybh: string
  dwmc: string
  tyshxydm: string
  dwdz: string
  transQualification: string
  lxr: string
  lxrsj: string
  wd: string
  dwszsf: string
  dwszcs: string
  dwszqx: string
}

export function transportUnitFields(unit: TransportUnit): Partial<SubstituteManifest> {
  return {
    yenterid: unit.qybh,
    yunitname: unit.dwmc,
    tranUnitName: unit.dwmc,
    yunitAddress: unit.dwdz,
    ylicense: unit.transQualification,
    ylinkman: unit.lxr,
    ylinkmantel: unit.lxrsj,
    yphone: unit.lxrsj,
    tranLatitude: unit.wd,
    yprovincecode: unit.dwszsf,
    ycitycode: unit.dwszcs,
    ycountrycode: unit.dwszqx,
  }
}

/** The permit under which an operator receives waste. */
export interface OperatorPermit {
  id: string
  licenseNo: string
  unitName: string
  enterId: string
  provinceCode: string
  cityCode: string
  countyCode: string
  linkMan: string
  linkManTel: string
  validBeginDate: string
  validEndDate: string
  authorizedWasteType: string
  facilitiesAddress: string
  isEnable: string
}

export function operatorFields(permit: OperatorPermit): Partial<SubstituteManifest> {
  return {
    jenterid: permit.enterId,
    junitname: permit.unitName,
    manageUnitName: permit.unitName,
    buslicense: permit.licenseNo,
    jprovincecode: permit.provinceCode,
    jcitycode: permit.cityCode,
    jcountrycode: permit.countyCode,
    jlinkman: permit.linkMan,
    munitlinkman: permit.linkMan,
    jlinkmantel: permit.linkManTel,
    jphone: permit.linkManTel,
    munitlinkpho: permit.linkManTel,
    munitaddress: permit.facilitiesAddress,
    manageExpiryDate: permit.validEndDate,
    manageWasteType: permit.authorizedWasteType,
  }
}

/** One waste that a permit allows. */
export interface PermitWaste {
  wasteCode: string
  wasteName: string
  wasteType: string
  dangerousChar: string | null
}

/** The fields that a waste takes from the permit; without an argument, they are cleared. */
export function permitWasteFields({ wasteCode = '', wasteType = '', wasteName = '', dangerousChar }: Partial<PermitWaste> = {}): Partial<SubstituteWaste> {
  return {
    wastecode: wasteCode,
    wastetype: wasteType,
    wastexx: wasteName,
    dangerouschar: dangerousChar ?? '',
    dangerouscharArr: dangerousChar ? dangerousChar.split(',') : [],
  }
}

export function problemOf(manifest: SubstituteManifest, waste: SubstituteWaste) {
  return firstFailure([
    [!manifest.cunitname, '请输入产废单位'],
    [!manifest.countrycode, '请选择行政区划'],
    [!manifest.cunitAddress, '请输入产废单位地址'],
    [!manifest.clinkman, '请输入产废单位联系人'],
    [!manifest.clinkmantel, '请输入产废单位联系电话'],
    [!manifest.urgenttel, '请输入应急联系电话'],
    [!manifest.yenterid, '请选择运输单位'],
    [!manifest.jenterid, '请选择经营单位'],
    [!waste.wastecode, '请选择危险废物'],
    [!waste.wastename, '请输入废物俗称'],
    [!waste.wasteOther, '请输入有害成分名称'],
    [!waste.physical, '请选择形态'],
    [!waste.containertype, '请选择包装类型'],
    [!isWhole(waste.packagenumber), '请输入包装数量'],
    [!isQuantity(waste.outnum), '请输入转移量'],
  ])
}
