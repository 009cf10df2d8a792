import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import { changeDateValue } from '../../../src/records/dates'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { regulatorRole } from '../../peopleSeed'
import { matches } from '../../rows'

interface Published {
  /** The authority that published it. */
  by: string
  daysAgo: number
  type: string
  files?: string[]
}

const noticeSeed: (Published & { title: string, content: string })[] = [
  { by: 'G660000', daysAgo: 2, type: '1', title: '关于{年}年度危险废物管理计划备案的通知', content: '各产废单位：\n请于3月31日前完成本年度危险废物管理计划的备案。逾期未备案的单位，将无法填领转移联单。', files: ['管理计划填报说明.txt', '备案信息表.csv'] },
  { by: 'G660000', daysAgo: 9, type: '4', title: '系统维护公告', content: '本周六22:00至次日6:00进行系统维护，期间无法填领和办结联单，请提前安排转移。' },
  { by: 'G660000', daysAgo: 21, type: '3', title: '危险废物转移管理办法要点', content: '移出人、承运人、接受人应当如实填写、运行转移联单。', files: ['转移管理办法要点.txt'] },
  { by: 'G660000', daysAgo: 34, type: '2', title: '全省危险废物规范化环境管理评估结果公告', content: '本次共评估企业126家，结果见附件。', files: ['评估结果.csv'] },
  { by: 'G660000', daysAgo: 48, type: '1', title: '关于开展危险废物贮存设施自查的通知', content: '请各单位对照贮存污染控制标准，自查贮存设施的标识、防渗和台账。', files: ['贮存设施自查表.csv'] },
  { by: 'G660000', daysAgo: 63, type: '1', title: '关于更换危险废物标签的通知', content: '即日起贮存的危险废物一律使用带二维码的新标签。' },
  { by: 'G990000', daysAgo: 5, type: '1', title: '关于规范跨省转移商请的通知', content: '跨省转移请提前30个工作日提出申请。', files: ['跨省转移申请材料清单.txt'] },
  { by: 'G000000', daysAgo: 12, type: '3', title: '国家危险废物名录更新说明', content: '新版名录自发布之日起施行，已备案的管理计划不需要重新备案。', files: ['名录更新说明.txt'] },
]

const knowledgeSeed: (Published & { fileName: string, roles?: string[] })[] = [
  { by: 'G660000', daysAgo: 6, type: '2', fileName: '手机端操作手册：台账与联单', files: ['操作手册.txt'] },
  { by: 'G660000', daysAgo: 15, type: '1', fileName: '危险废物贮存污染控制标准问答', files: ['贮存标准问答.txt'], roles: ['wxfwcsy', 'warehouse'] },
  { by: 'G660000', daysAgo: 18, type: '1', fileName: '经营单位接收危险废物的要求', files: ['接收要求.txt', '入厂检测项目.csv'], roles: ['jydw'] },
  { by: 'G000000', daysAgo: 25, type: '4', fileName: '危险废物代码速查表', files: ['代码速查表.csv'] },
  { by: 'G660000', daysAgo: 31, type: '4', fileName: '现场检查要点', files: ['现场检查要点.txt'], roles: [regulatorRole] },
  { by: 'G660000', daysAgo: 40, type: '2', fileName: '司机手机端操作手册', files: ['司机操作手册.txt'], roles: ['sj', 'ysdw'] },
  { by: 'G660000', daysAgo: 52, type: '2', fileName: '电池网点入库和出库操作说明', files: ['网点操作说明.txt'], roles: ['sjwd', 'dcjzzyd', 'sjqy'] },
]

/** The fields that notices and knowledge items share. Each attachment has its own id. */
function commonFields({ seededAt }: Database, { by, daysAgo, type, files = [] }: Published, id: string) {
  return {
    id,
    type,
    by,
    createDate: changeDateValue(seededAt.subtract(daysAgo, 'day').hour(9).startOf('hour').valueOf()),
    files: files.map((fileName, index) => ({ id: `${id}F${index + 1}`, fileName, fileType: fileName.split('.').at(-1)! })),
  }
}

const provinceOf = (db: Database, authority: string) => enterpriseOf(db, authority)!.area

export const notices = table(db => noticeSeed.map((notice, index) => ({
  ...commonFields(db, notice, `N${index + 1}`),
  title: notice.title.replace('{年}', String(db.seededAt.year())),
  content: notice.content,
})))

const knowledge = table(db => knowledgeSeed.map((item, index) => ({
  ...commonFields(db, item, `K${index + 1}`),
  fileName: item.fileName,
  username: enterpriseOf(db, item.by)!.name,
  roles: item.roles,
})))

/** The file that enterprises attach when they explain a warning. */
export const explanation = { id: 'F9001', fileName: '预警情况说明.pdf', fileType: 'pdf' }

const attachments = (db: Database) => [...[...notices(db), ...knowledge(db)].flatMap(({ files }) => files), explanation]

const idsOf = (files: { id: string }[]) => files.map(({ id }) => id).join(',')

const isOfType = ({ type }: { type: string }, { body }: Call) => !body.type || body.type === type

/** The national notices, and those of the requested province. */
function noticesFor(call: Call) {
  return notices(call.db)
    .filter(notice => [call.body.province, '000000'].includes(provinceOf(call.db, notice.by))
      && isOfType(notice, call) && matches(notice, call.body, 'title', 'content'))
    .sort((a, b) => b.createDate.localeCompare(a.createDate))
    .map(({ files, ...notice }) => ({ ...notice, fileIds: idsOf(files) }))
}

/** Some items are for certain roles only. */
function knowledgeFor(call: Call) {
  const scope = String(call.body.scope ?? '').split(',').filter(Boolean)
  return knowledge(call.db)
    .filter(item => (!scope.length || !item.roles || item.roles.some(role => scope.includes(role)))
      && isOfType(item, call) && matches(item, call.body, 'fileName', 'username'))
    .map(({ files, ...item }) => ({ ...item, fileId: idsOf(files) }))
}

/** Published attachments can be downloaded without a sign-in. */
export function downloadPublished(db: Database, id: string) {
  const file = attachments(db).find(file => file.id === id)
  return new Response(file ? `${file.fileName}\n演示系统的附件。\n` : '', {
    status: file ? 200 : 404,
    headers: { 'Content-Type': 'application/octet-stream', 'Content-Disposition': `attachment; filename*=UTF-8''${encodeURIComponent(file?.fileName ?? '')}` },
  })
}

export const publicationRoutes: RouteGroup = (business) => {
  business.list('/tBasNotice', noticesFor)
  business.list('/tBasKnowledge', knowledgeFor)
  business.post('/tManageUpload/fileList', ({ db, body }) => attachments(db).filter(({ id }) => String(body.fileIds ?? '').split(',').includes(id)))
}
