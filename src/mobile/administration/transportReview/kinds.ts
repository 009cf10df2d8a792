import type { UploadedFile } from '../../../records/files'
import type { Screens } from '../../../shell/router'
import type { Facts } from '../../../ui/card/facts'
import { changeYearValue, timeText } from '../../../records/dates'
import { goodsOf } from '../../../records/dispatch'
import { inUnit } from '../../../records/quantities'

/** A driver, vehicle, escort or trailer that a transport unit has registered. Attachments come as lists. */
export type Entry = Record<string, string | null> & { [files: `${string}file${string}`]: any }

/** How the reviews of drivers, vehicles, escorts and trailers differ. */
export interface Kind {
  heading: string
  /** The request path of the list. */
  path: string
  key: 'id' | 'pkId'
  /** The field that names an entry, and the other facts shown in the list. */
  nameField: string
  listFacts: Facts<Entry>
  filter: [label: string, placeholder: string, field: string][]
  /** Request fields that are always sent empty. */
  unused: string[]

  list: keyof Screens
  form: 'checkDriver' | 'checkCar' | 'checkEscort' | 'checkTrail'
  title: string
  formTitle: string
  savePath: string
  parts: Record<string, Facts<Entry>>
  attachmentsTitle: string
  pictures: [label: string, field: string, index?: number][]
}

const vehicleTypes = { 1: '普通货车', 2: '危废车辆', 3: '医废车辆' }
const tracker = { 1: '已安装', 0: '未安装' }

const roadLicence: Facts<Entry> = [
  ['车辆编号', 'carno'],
  ['道路运输许可证号', 'tranlicense'],
  ['道路运输许可证有效期', 'validdate', timeText],
  ['车辆类型', 'transportCarType', vehicleTypes],
]

const inKilograms = inUnit('千克/kg')

/** The previous expiry dates of a trailer are shown without their time. */
function vehiclePapers(formatPrevious = timeText): Facts<Entry> {
  return [
    ['道路运输许可证号', 'tranlicense'],
    ['发证机关', 'licenceissuing'],
    ['运输车辆分类', 'transportCarType', vehicleTypes],
    ['道路运输证发证日期', 'validdatepublish', changeYearValue],
    ['道路运输证有效期至', 'validdate', timeText],
    ['上次道路运输证有效期', 'lastValiddate', formatPrevious],
    ['行驶证发证日期', 'driveLicensePublish', changeYearValue],
    ['行驶证有效期至', 'driveLicenseEnd', changeYearValue],
    ['上次行驶证有效期', 'lastDriveLicenseEnd', formatPrevious],
    ['租赁协议有效开始', 'leaseValidBegin', changeYearValue],
    ['租赁协议有效结束', 'leaseValidEnd', changeYearValue],
  ]
}

const vehicle = {
  key: 'id',
  nameField: 'platenumbe',
  unused: ['capacity', 'status'],
  attachmentsTitle: '附件信息',
  pictures: [
    ['车辆道路运输证', 'file1'],
    ['行驶证', 'file4'],
    ['车头正面', 'file3'],
    ['左侧正面', 'file5'],
    ['右侧正面', 'file6'],
    ['车尾正面', 'file7'],
    ['左前45度', 'file8'],
  ],
} satisfies Partial<Kind>

export const kinds: Record<string, Kind> = {
  driver: {
    heading: '司机信息',
    path: '/tBasTranBind',
    key: 'pkId',
    nameField: 'drivername',
    listFacts: [
      ['司机编号', 'driverno'],
      ['手机号码', 'drivertel'],
      ['准驾证有效期限', ({ driverfirsttime, driverovertime }) => [driverfirsttime, driverovertime].map(day => timeText(day) || '–').join('至')],
    ],
    filter: [['司机姓名', '请填写司机姓名', 'drivername'], ['司机电话', '请填写司机电话', 'drivertel']],
    unused: ['driveridnumber'],

    list: 'transportDriverList',
    form: 'checkDriver',
    title: '司机信息审核',
    formTitle: '司机校核',
    savePath: '/tBasTranExamine/saveDriverExamine',
    parts: {
      司机信息: [
        ['手机号码', 'drivertel'],
        ['司机姓名', 'drivername'],
        ['准驾车型', 'dlicensetype'],
        ['驾驶证号', 'licenseNumber'],
        ['驾驶证有效期开始', 'driverfirsttime', changeYearValue],
        ['驾驶证有效期结束', 'driverovertime', changeYearValue],
        ['从业资格证号', 'dangerLicenseNumber'],
        ['货物运输类型', ({ goodsTran }) => goodsOf(goodsTran)],
        ['道路危险品运输从业资格证有效期开始', 'dangerLicenseStart', changeYearValue],
        ['道路危险品运输从业资格证有效期结束', 'dangerLicenseEnd', changeYearValue],
        ['道路货物运输从业资格证有效期开始', 'goodsLicenseStart', changeYearValue],
        ['道路货物运输从业资格证有效期结束', 'goodsLicenseEnd', changeYearValue],
      ],
    },
    attachmentsTitle: '附件信息',
    pictures: [['从业资格证', 'file1'], ['驾驶证正面', 'file'], ['驾驶证反面', 'file', 1]],
  },
  car: {
    ...vehicle,
    heading: '车辆信息',
    path: '/tTranCars',
    listFacts: [['定位设备', 'gpsSign', tracker], ...roadLicence],
    filter: [['车辆号牌', '请填写车辆号牌', 'platenumbe']],

    list: 'transportCarList',
    form: 'checkCar',
    title: '车辆信息审核',
    formTitle: '车辆校核',
    savePath: '/tBasTranExamine/saveCarExamine',
    parts: {
      车辆信息: [
        ['车辆牌号', 'platenumbe'],
        ['车辆所有人', 'owner'],
        ['强制报废日期', 'discardtime', changeYearValue],
        ['核定载质量', 'capacity', inKilograms],
        ['准牵引总质量', 'backCapacity', inKilograms],
        ['车型尺寸(长*宽*高)', 'carsize'],
      ],
      资质信息: [...vehiclePapers(), ['轨迹定位设备', 'gpsSign', tracker]],
    },
  },
  escort: {
    heading: '押运员信息',
    path: '/tBasTranEscort',
    key: 'pkId',
    nameField: 'escortname',
    listFacts: [['押运员编号', 'escortno'], ['押运员电话', 'escorttel']],
    filter: [['押运员姓名', '请填写押运员姓名', 'escortname'], ['手机号码', '请填写手机号码', 'escorttel']],
    unused: ['escortidnumber', 'status'],

    list: 'transportEscortList',
    form: 'checkEscort',
    title: '押运员信息审核',
    formTitle: '押运员校核',
    savePath: '/tBasTranExamine/saveEscortExamine',
    parts: {
      押运员信息: [
        ['押运员姓名', 'escortname'],
        ['手机号码', 'escorttel'],
        ['从业资格证号', 'escortNumber'],
        ['押运员资格证有效期开始', 'licenseTimeStart', changeYearValue],
        ['押运员资格证有效期结束', 'licenseTime', changeYearValue],
      ],
    },
    attachmentsTitle: '押运证信息',
    pictures: [['从业资格证', 'file']],
  },
  trailer: {
    ...vehicle,
    heading: '挂车信息',
    path: '/tTranTrailer',
    listFacts: roadLicence,
    filter: [['车辆牌号', '请填写车辆牌号', 'platenumbe']],

    list: 'transportTrailList',
    form: 'checkTrail',
    title: '挂车信息审核',
    formTitle: '挂车校核',
    savePath: '/tBasTranExamine/saveTrailerExamine',
    parts: {
      挂车信息: [
        ['挂车牌号', 'platenumbe'],
        ['车辆所有人', 'owner'],
        ['强制报废日期', 'discardtime', changeYearValue],
        ['核定载质量', 'capacity', inKilograms],
        ['车型尺寸(长*宽*高)', 'carsize'],
      ],
      资质信息: vehiclePapers(changeYearValue),
    },
  },
}

export const fileIn = (entry: Entry, field: string, index = 0): UploadedFile & { fileName?: string } | undefined => entry[field as 'file']?.[index]
