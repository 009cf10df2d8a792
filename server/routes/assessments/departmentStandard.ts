import type { DepartmentClass, PublishedItem } from '../../../src/records/departmentEstimate/checklist'
import { isWithin } from '../../areas'

/** Full score, heading, requirement, what is checked, and how. */
type Item = [score: number, content: string, detail: string, point: string, method: string]

type Class = Record<string, Item[]>

const levels: Record<string, { name: string, below: string }> = {
  'ADMIN_ROLE-4': { name: '省级', below: '市、县级' },
  'ADMIN_ROLE-5': { name: '市级', below: '县级' },
  'ADMIN_ROLE-6': { name: '县级', below: '重点单位' },
}

function groundwork({ name, below }: typeof levels[string]): Class {
  return {
    组织实施: [
      [4, '工作部署情况', `制定本年度${name}危险废物规范化环境管理评估工作方案，明确目标、范围和分工。`, '方案是否印发；任务是否分解到人', '查阅工作方案和印发文件'],
      [2, '工作组织实施情况', `按照方案组织开展评估，对${below}评估工作进行指导。`, '评估进度；指导和调度记录', '查阅评估台账和调度记录'],
      [4, '人员培训情况', '组织评估人员和企业管理人员参加危险废物环境管理培训。', '培训次数、人数和内容', '查阅培训通知、签到表和课件'],
    ],
    监督管理: [
      [5, '重点单位清单', '建立并动态更新危险废物环境重点监管单位清单。', '清单是否完整、及时更新并公开', '与信息系统中的单位信息核对'],
      [5, '管理计划和申报', '督促产废单位备案管理计划、如实申报有关资料。', '备案率和申报率', '抽查信息系统中的备案和申报记录'],
      [5, '问题整改情况', '对评估发现的问题建立清单，跟踪整改，逐项销号。', '整改完成率；逾期未整改的处理', '查阅问题清单，抽查3家以上单位'],
    ],
    信息报送: [
      [5, '评估信息报送', '按时报送评估结果和工作总结。', '报送时间；内容是否完整', '查阅报送记录'],
      [5, '数据质量', '信息系统中的评估数据与现场情况一致。', '抽查数据的一致率', '现场复核5家以上单位'],
      [5, '执法联动', '将评估发现的涉嫌违法行为及时移交执法机构。', '移交清单和处理结果', '查阅移交函和案件材料'],
    ],
  }
}

const rest: Record<string, Class> = {
  被评估单位环境管理水平: { 抽查结果: [
    [60, '抽查达标情况', '被抽查单位危险废物规范化环境管理评估的达标率。', '每有1%的单位不达标，扣1分', '现场抽查，与评估结果核对'],
  ] },
  加分项: { 工作创新: [
    [3, '信息化监管', '运用视频监控、电子标签等手段对危险废物实行全过程监管。', '联网单位的比例', '现场查看监管平台'],
    [2, '制度创新', '出台危险废物环境管理的地方性法规、标准或者政策。', '文件的发布和实施情况', '查阅发布的文件'],
  ] },
  扣分项: { 工作不力: [
    [10, '被通报批评', '因危险废物环境管理工作不力被上级通报批评的，酌情扣分。', '通报的次数和级别', '查阅通报文件'],
  ] },
  否决项: { 否决项: [
    [0, '否决项', '辖区内发生重大以上危险废物突发环境事件，且负有监管责任的。', '事件级别；责任认定结论', '查阅事件调查报告'],
  ] },
  说明: { 说明: [
    [0, '说明', '基础项满分100分，其中基础工作40分，被评估单位环境管理水平60分。\n90分以上为A，60分以上、90分以下为B，60分以下为C。\n存在否决项的，直接评为C。', '', ''],
  ] },
}

const formatted = (text: string) => text.split(/\n|；/).map(line => `<p>${line}</p>`).join('')

/** The province that has published no checklist. */
const unpublished = '110000'

/** The checklist for the authorities of one level. The item codes differ from year to year. */
export function departmentStandard(year: string, role: string, area: string): DepartmentClass[] {
  const level = levels[role]
  if (!level || isWithin(area, unpublished))
    return []
  let number = 0
  const classes: [string, Class][] = [[`${level.name}管理部门基础工作`, groundwork(level)], ...Object.entries(rest)]
  return classes.map(([typeCode, groups]) => {
    const itemOf = ([score, content, detail, point, method]: Item): PublishedItem => ({
      stypeId: `${year}${role.slice(-1)}${String(++number).padStart(2, '0')}`,
      typeCode,
      itemText: detail,
      num: number,
      content,
      detail: formatted(detail),
      point: formatted(point),
      method: formatted(method),
      score: score ? String(score) : null,
      addPoints: String(typeCode === '加分项'),
      subPoints: String(typeCode === '扣分项'),
    })
    return { label: typeCode, secondList: Object.entries(groups).map(([label, items]) => ({ label, thirdList: items.map(itemOf) })) }
  })
}
