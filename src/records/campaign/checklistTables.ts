import type { ChecklistGroup, ChecklistItem } from './checklist'

export type TableName = 't1' | 't2' | 't31' | 't32' | 't4' | 't41' | 't5'

type Group = [firstId: string, checkPoints: string, statements: Record<string, string>]

const emissions = {
  pfhc01: '已按照排污许可证的要求制定自行监测方案',
  pfhc02: '废气有组织排放的污染物种类和监测频次符合自行监测方案',
  pfhc03: '废气无组织排放按照自行监测方案开展厂界监测',
  pfhc04: '废水排放口按照自行监测方案开展监测',
  pfhc05: '最近一年的监测结果均符合污染物排放标准',
  pfhc06: '自行监测的原始记录和监测报告保存完整',
}

const secondary = { csgf01: '利用处置过程中产生次生固体废物' }

/**
 * What inspectors check. Stored answers are matched to items by the text of the statement, including its number:
 * changing, adding or moving a statement detaches the answers of earlier inspections.
 */
const tables: Record<TableName, [classId: string, groups: Group[]]> = {
  t1: ['tab1', [
    ['sshc', '一、设施核查', {
      sshc01: '自行利用处置设施已依法办理环境影响评价手续',
      sshc02: '自行利用处置设施已通过竣工环境保护验收',
      sshc03: '自行利用处置设施已纳入排污许可管理',
      sshc04: '设施的实际地点、规模与环境影响评价文件及批复一致',
    }],
    ['gyhc', '二、工艺核查', {
      gyhc01: '实际采用的利用处置工艺与环境影响评价文件及批复一致',
      gyhc02: '未使用国家明令淘汰的工艺和设备',
    }],
    ['zlhc', '三、自行利用处置的危险废物种类核查', {
      zlhc01: '自行利用处置的危险废物种类与环境影响评价文件及批复一致',
      zlhc02: '未接收其他单位产生的危险废物进行利用处置',
    }],
    ['fzss', '四、自行利用处置设施污染防治核查', {
      fzss01: '配套的废气、废水污染防治设施已建成并正常运行',
      fzss02: '危险废物贮存场所符合防风、防雨、防晒、防渗漏的要求',
    }],
    ['sbhc', '五、Halvern申报情况核查', {
      sbhc01: '已如实申报危险废物的产生、贮存和自行利用处置情况',
    }],
    ['qxhc', '六、危险废物去向核查', {
      qxhc01: '管理台账、申报数据与现场核实的危险废物去向一致',
    }],
  ]],
  t2: ['tab2', [
    ['xnhc', '一、设施性能核查', {
      xnhc01: '焚烧炉高温段温度不低于1100℃',
      xnhc02: '烟气在高温段的停留时间不少于2.0秒',
      xnhc03: '危险废物的焚毁去除率不低于99.99%',
      xnhc04: '焚烧残渣的热灼减率低于5%',
      xnhc05: '焚烧炉出口烟气的含氧量为6%至15%',
    }],
    ['rlhc', '二、入炉前分析核查', {
      rlhc01: '入炉前对危险废物的热值、氯、硫、氟和重金属含量进行分析',
      rlhc02: '根据分析结果进行配伍，入炉废物的特性保持稳定',
      rlhc03: '入炉分析和配伍的记录保存完整',
    }],
    ['wrkzhc', '三、污染控制措施核查', {
      wrkzhc01: '焚烧设施具备完整的烟气净化功能',
      wrkzhc02: '焚烧设施具备集成烟气在线自动监测功能',
      wrkzhc03: '焚烧工况的运行参数实现在线监测并保存记录',
      wrkzhc04: '焚烧炉渣、飞灰分类收集，并按照危险废物管理',
    }],
    ['jchc', '四、污染物排放监测核查', {
      jchc01: '烟气中重金属类污染物每月至少监测一次',
      jchc02: '烟气中二噁英类污染物每年至少监测两次',
      jchc03: '最近一年的烟气监测结果均符合排放标准',
    }],
  ]],
  t31: ['tab31', [
    ['fxhc', '一、设施核查', {
      fxhc01: '填埋单元采用钢筋混凝土结构，渗漏情况可以目视检查',
      fxhc02: '填埋单元设有雨棚，填满后及时封闭',
    }],
    ['gfxhc', '二、运行过程规范性核查', {
      gfxhc01: '填埋废物的种类、数量和所在单元均有记录，可以追溯',
    }],
    ['wrhc', '三、污染物排放监测核查', {
      wrhc01: '按照监测方案对渗滤液开展监测',
      wrhc02: '渗滤液处理后的排放浓度符合排放标准',
      wrhc03: '按照监测方案对地下水开展监测',
      wrhc04: '地下水监测结果与本底值相比没有异常升高',
      wrhc05: '填埋场大气污染物的监测结果符合排放标准',
      wrhc06: '地下水监测井的数量和位置符合监测方案',
      wrhc07: '发现监测数据异常后及时查明原因并采取措施',
      wrhc08: '监测的原始记录和监测报告保存完整',
    }],
  ]],
  t32: ['tab32', [
    ['rxhc', '一、设施核查', {
      rxhc01: '填埋场采用双人工复合衬层防渗系统',
      rxhc02: '设有渗滤液收集、导排和处理系统并正常运行',
      rxhc03: '设有防渗衬层渗漏检测系统并正常运行',
    }],
    ['gfhc', '二、运行过程规范性核查', {
      gfhc01: '填埋作业分区进行，非作业面及时覆盖',
      gfhc03: '入场填埋的危险废物满足入场要求',
    }],
    ['wrjchc', '三、污染物排放监测核查', {
      wrjchc01: '按照监测方案对渗滤液开展监测',
      wrjchc02: '渗滤液处理后的排放浓度符合排放标准',
      rxhc08: '渗滤液水位每月至少监测一次',
      rxhc09: '渗漏检测层的液体流量每天记录',
      wrjchc03: '按照监测方案对地下水开展监测',
      wrjchc04: '地下水监测结果与本底值相比没有异常升高',
      wrjchc05: '填埋场大气污染物的监测结果符合排放标准',
      wrjchc06: '监测的原始记录和监测报告保存完整',
    }],
  ]],
  t4: ['tab4', [
    ['pfhc', '一、污染物排放监测核查', emissions],
    ['lycw', '二、自行利用产物核查', { lycw01: '利用产物符合国家或者行业的产品质量标准，并有合格的检测报告' }],
    ['csgf', '三、次生固体废物核查', secondary],
  ]],
  t41: ['tab4', [
    ['pfhc', '一、污染物排放监测核查', emissions],
    ['csgf', '二、次生固体废物核查', secondary],
  ]],
  t5: ['tab5', [
    ['csgf', '一、其他问题', { wt01: '其他问题' }],
  ]],
}

/** How much `sort` increases at an item, where it isn't by one. */
const sortSteps: Record<string, number> = { rlhc03: 0, gfhc03: 2 }

/** Extra initial values of some items. "t1" has always been sent with these strings; `number` makes the form ask for photos at once. */
function extraValues(table: TableName, secondId: string): Partial<ChecklistItem> {
  if (table === 't1')
    return { correctFlag: secondId === 'gyhc02' ? 'true' : 'false' }
  return ['wrhc02', 'wrhc04', 'wrhc05'].includes(secondId) ? { number: '' } : {}
}

/** A table of the checklist, with nothing answered. */
export function emptyTable(dataFrom: TableName): ChecklistGroup[] {
  const [classId, groups] = tables[dataFrom] ?? ['', []]
  let sort = 0
  return groups.map(([firstId, checkPoints, statements]) => {
    const entries = Object.entries(statements)
    const secondList = entries.map(([secondId, statement], index): ChecklistItem => ({
      secondId,
      classId,
      checkContents: entries.length > 1 ? `${index + 1}.${statement}` : statement,
      sort: String(sort += sortSteps[secondId] ?? 1),
      dataFrom,
      ...dataFrom !== 't5' && { checkResults: '' },
      problemFlag: '',
      problem: '',
      correctiveAction: '',
      correctiveDate: '',
      correctFlag: false,
      fileList: [],
      ...extraValues(dataFrom, secondId),
    }))
    return { firstId, checkPoints, secondList }
  })
}

/** Questions that replace an item's statement in its form. */
export const questions: Record<string, string> = {
  wrkzhc03: '3.炉膛温度、烟气含氧量、一氧化碳等工况参数是否在线监测，并在厂区门口公示？',
}

export interface Choice {
  options: { code: string, value: string }[]
  /** The option that excludes all others. */
  exclusive?: string
}

const optionsOf = (...names: string[]) => names.map((value, index) => ({ code: String(index + 1), value }))

/** Multiple-choice items. An item conforms if every option except the exclusive one is ticked. */
export const choices: Record<string, Choice | undefined> = {
  wrkzhc01: {
    options: optionsOf('具备除尘功能', '具备脱硫功能', '具备脱硝功能', '具备脱酸功能', '具备二噁英去除功能', '具备重金属去除功能', '以上功能均不具备'),
    exclusive: '7',
  },
  wrkzhc02: {
    options: optionsOf('包含氯化氢', '包含二氧化硫', '包含氮氧化物', '包含颗粒物', '包含一氧化碳', '包含烟气含氧量', '在线自动监测数据按要求采集和传输', '不具备集成烟气在线自动监测功能'),
    exclusive: '8',
  },
  gfhc03: {
    options: optionsOf('拟填埋的危险废物浸出液中14种污染物浓度低于控制限值', '浸出液 pH 值在7.0-12.0', '含水率（%）＜60', '水溶性盐总量（%）＜10', '有机质含量（%）＜5', '不再具有反应性、易燃性的废物'),
  },
}

/** Whether secondary waste was identified, as what, and whether it is handled accordingly. */
export const identifications = [
  { code: '1', value: '是,一般工业固体废物' },
  { code: '2', value: '是,危险废物,并按照危险废物管理' },
  { code: '3', value: '是,危险废物,未按照危险废物管理' },
  { code: '0', value: '否' },
]
