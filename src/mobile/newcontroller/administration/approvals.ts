import type { Facts } from '../../../ui/card/facts'
import { changeYearValue } from '../../../records/dates'
import { inUnit } from '../../../records/quantities'
import { placeFacts } from './enterprises'

export interface GatherUnit {
  enterid: string
  gatherUnitname: string
  szqy: string
  dwdz: string
  lxr: string
  lxdh: string
  zcnl: string
  sqsj: string
  /** The requested change. */
  bgnr?: string
}

export const gatherFacts: Facts<GatherUnit> = [
  ...placeFacts,
  ['贮存能力', 'zcnl', inUnit('吨')],
  ['备案日期', 'sqsj'],
  ['变更内容', ({ bgnr }) => bgnr ?? false],
]

/** The two kinds of approvals: a collection point's filing, and later changes to it. */
export const approvals: Record<string, { title: string, path: string, countPath: string, savePath: string, list: string, detail: string }> = {
  filing: {
    title: '审批--备案审批',
    path: '/administration/getApprovalRecordList',
    countPath: '/administration/getApprovalRecordCount',
    savePath: '/administration/updateGatherApproveStatus',
    list: 'adminApprovalRecordList',
    detail: 'approvalRecordDetailPage',
  },
  change: {
    title: '审批--修改审批',
    path: '/administration/getModifyApprovalRecordList',
    countPath: '/administration/getModifyApprovalRecordCount',
    savePath: '/administration/updateGatherModifyApproveStatus',
    list: 'adminModifyApprovalRecordList',
    detail: 'modifyApprovalRecordDetailPage',
  },
}

/** The records that belong to a collection point, with their request paths. */
export const sections: [title: string, path: string, facts: Facts<any>][] = [
  ['暂存库', '/administration/getListForGatherStorehouse', [['名称', 'ckmc'], ['地址', 'ckdz'], ['贮存能力', 'zcnl', inUnit('吨')]]],
  ['关联收集网点', '/administration/getPointUnitList', [['名称', 'wdmc']]],
  ['转移计划', '/administration/getManagerTransPlanList', [['转移计划编号', 'zyjhbh'], ['经营单位', 'jydw'], ['开始日期', 'ksrq', changeYearValue], ['结束日期', 'jsrq', changeYearValue]]],
]
