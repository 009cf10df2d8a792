import type { CodeTable, CodeType } from '../src/records/codes'

const audits = {
  0: '暂存',
  1: '已提交，待审核',
  2: '县级通过',
  3: '县级不通过',
  4: '市级通过',
  5: '市级不通过',
  6: '省级通过',
  7: '省级不通过',
}

/** Operators' reports have one more step: what the province has refused is audited again by a county that the province administers itself. */
const operatorAudits = { ...audits, 9: '省直管县通过', 10: '省直管县不通过' }

const managementCategories = {
  0: '重点监管',
  1: '简化管理',
  2: '登记管理',
  3: '无类别',
}

/** What the codes in the records mean, by the name of the table. */
export const codeTables: Record<CodeType, CodeTable> = {
  // Waste, its packaging, treatment and origin
  physical: { S: 'S固态', SS: 'SS半固态', L: 'L液态', G: 'G气态' },
  packageType: { 1: '圆桶', 2: '槽罐', 3: '编织袋', 4: '其他' },
  czlyfs: {
    R1: 'R1作为燃料（直接燃烧除外）或以其他方式产生能量',
    R2: 'R2溶剂回收/再生（如蒸馏、萃取等）',
    R3: 'R3再循环/再利用不是用作溶剂的有机物',
    R4: 'R4再循环/再利用金属和金属化合物',
    R5: 'R5再循环/再利用其他无机物',
    R6: 'R6再生酸或碱',
    R7: 'R7回收污染减除剂的组分',
    R8: 'R8回收催化剂组分',
    R9: 'R9废油再提炼或其他废油的再利用',
    R15: 'R15其他',
    D1: 'D1填埋',
    D9: 'D9物理化学处理（如蒸发、干燥、中和、沉淀等），不包括填埋或焚烧前的预处理',
    D10: 'D10焚烧',
    D16: 'D16其他',
    C1: 'C1水泥窑共处置',
    C2: 'C2生产建筑材料',
    C3: 'C3清洗（包装容器）',
    S: 'S贮存',
    Y10: 'Y10医疗废物焚烧',
    Y11: 'Y11医疗废物高温蒸汽处理',
    Y12: 'Y12医疗废物化学消毒处理',
    Y13: 'Y13医疗废物微波消毒处理',
    Y16: 'Y16医疗废物其他处置方式',
  },
  industryProductSource: { 1: '生产过程', 2: '废气治理', 3: '废水治理', 4: '设备检修', 5: '原料及产品包装', 6: '其他' },

  // Transfers
  tranStatus: { 0: '待派遣', 1: '待出库', 2: '待运输', 3: '运输中', 4: '待办结', 5: '已办结', 6: '异常办结', 7: '注销' },
  isConduit: { 0: '道路运输', 1: '管道运输' },
  clyj: { 0: '接受', 1: '拒收' },
  wymd: { 1: '利用', 2: '处置', 3: '贮存' },
  transType: { 1: '省内转移', 2: '跨省转移' },
  transPlanStatus: {
    0: '暂存',
    1: '已提交，待审批',
    2: '未审批',
    3: '审批通过，待商请',
    4: '不同意',
    5: '同意商请',
    6: '未通过',
    7: '通过',
    8: '终止',
    9: '许可证失效，计划终止',
  },
  transPlanStatusNext: {
    1: '移出地审批',
    2: '移出地审批',
    3: '接受地回复商请',
    4: '商请结束',
    5: '移出地确认',
    6: '修改后重新提交',
    7: '填领联单',
  },

  // Enterprises, permits and plans
  qygm: { 0: '大型', 1: '中型', 2: '小型' },
  gmjjlx: { 110: '国有企业', 120: '集体企业', 150: '有限责任公司', 160: '股份有限公司', 170: '私营企业', 200: '港澳台商投资企业', 300: '外商投资企业' },
  gllb: managementCategories,
  goodsTranCompany: { 1: '普通货物运输', 2: '危险货物运输', 3: '医疗废物运输' },
  yapprovelstatus: { 0: '未提交', 1: '已提交，待校核', 2: '校核不通过', 3: '校核通过' },
  jydwlb: {
    0: '危险废物收集',
    1: '同时利用和处置危险废物（不含医疗废物）',
    2: '只处置医疗废物',
    3: '同时利用处置危险废物及处置医疗废物',
    4: '只利用危险废物（不含医疗废物）',
    5: '只处置危险废物（不含医疗废物）',
  },
  permitType: { 3: '医疗废物经营许可证', 4: '危险废物收集经营许可证', 5: '豁免经营许可证', 7: '危险废物处置利用许可证', 8: '虚拟经营许可证' },
  cerbaseUtilizeDisposal: { 1: '处置', 2: '利用', 3: '收集' },
  licenseStatus: { 0: '暂存', 1: '已提交，待市级审核', 2: '通过', 3: '不通过', 4: '市级通过，待省级审核' },
  managePlanApproval: { 0: '暂存', 1: '已提交，待审核', 2: '审核通过', 3: '审核不通过' },
  managePlanApproval1: { 0: '暂存', 1: '已提交', 2: '已备案', 3: '退回修改' },

  // Annual reports
  yearsReportStatus: operatorAudits,
  yearsReportStatus1: { ...audits, 1: '已提交', 3: '区级驳回', 8: '已提交', 9: '申请变更', 10: '同意变更', 11: '不同意变更' },
  yearsReportStatusWaste: { ...audits, 8: '已提交', 9: '申请修改', 10: '同意修改', 11: '不同意修改' },
  manageYearsReportStatus: operatorAudits,

  // Assessments
  assessmentType: { 1: '产废企业', 2: '经营企业' },
  superviseType: managementCategories,
  isapply: { 0: '不适用', 1: '适用' },
  evaluationResult: { 1: '达标', 2: '基本达标', 3: '不达标' },

  // Batteries
  batteryBand: { 1: '青岚', 2: '云泽', 3: '甲城', 4: '丁山', 9: '其他' },
  batteryCode: { 1: '6-DZM-12', 2: '6-DZM-20', 3: '6-QW-60', 4: '6-QW-80', 5: '6-GFM-100' },
  batteryType: { 1: '起动型铅蓄电池', 2: '动力型铅蓄电池', 3: '储能型铅蓄电池' },
  cellType: { 1: '完整电池', 2: '破损电池' },
  source: { 1: '汽车维修店', 2: '电动车销售店', 3: '机关企事业单位', 4: '个人' },
  batteryPointInboundStatus: { 1: '未出库', 3: '已出库' },
  batteryPointOutboundStatus: { 1: '待接收', 2: '已退回', 3: '已接收' },

  // What is published
  noticeType: { 1: '通知', 2: '公告', 3: '政策法规', 4: '系统维护' },
  knowledgeType: { 1: '政策文件', 2: '操作文档', 3: '视频', 4: '其他' },

  sf: { 0: '否', 1: '是' },
}

/** The categories of the national list of hazardous wastes. */
export const wasteTypes: Record<string, string> = {
  HW01: '医疗废物',
  HW02: '医药废物',
  HW03: '废药物、药品',
  HW04: '农药废物',
  HW05: '木材防腐剂废物',
  HW06: '废有机溶剂与含有机溶剂废物',
  HW07: '热处理含氰废物',
  HW08: '废矿物油与含矿物油废物',
  HW09: '油/水、烃/水混合物或乳化液',
  HW10: '多氯（溴）联苯类废物',
  HW11: '精（蒸）馏残渣',
  HW12: '染料、涂料废物',
  HW13: '有机树脂类废物',
  HW14: '新化学物质废物',
  HW15: '爆炸性废物',
  HW16: '感光材料废物',
  HW17: '表面处理废物',
  HW18: '焚烧处置残渣',
  HW19: '含金属羰基化合物废物',
  HW20: '含铍废物',
  HW21: '含铬废物',
  HW22: '含铜废物',
  HW23: '含锌废物',
  HW24: '含砷废物',
  HW25: '含硒废物',
  HW26: '含镉废物',
  HW27: '含锑废物',
  HW28: '含碲废物',
  HW29: '含汞废物',
  HW30: '含铊废物',
  HW31: '含铅废物',
  HW32: '无机氟化物废物',
  HW33: '无机氰化物废物',
  HW34: '废酸',
  HW35: '废碱',
  HW36: '石棉废物',
  HW37: '有机磷化合物废物',
  HW38: '有机氰化物废物',
  HW39: '含酚废物',
  HW40: '含醚废物',
  HW45: '含有机卤化物废物',
  HW46: '含镍废物',
  HW47: '含钡废物',
  HW48: '有色金属采选和冶炼废物',
  HW49: '其他废物',
  HW50: '废催化剂',
}
