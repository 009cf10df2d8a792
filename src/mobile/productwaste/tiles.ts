import type { Edition } from '../../records/editions'

/** Codes in role ids: hazardous waste producer, operator, medical waste producer, assessed enterprise. Of each id only the first match counts. */
const roleCodes = ['wxfwcsy', 'jydw', 'ylfwcsy', 'gfhkhqy'] as const
type RoleCode = typeof roleCodes[number]

export type TileName
  = | '添加入库台账' | '联单填领' | '联单管理' | '查询库存' | '立产立清自处置' | '立产立清转移' | '立产立清台账' | '管理计划查询'
    | '商请申请' | '商请管理' | '通知公告' | '知识库' | '离线台账' | '能源票据' | '规范化考核' | '扫一扫'

type Condition = (is: (code: RoleCode) => boolean) => boolean

const producer: Condition = is => is('wxfwcsy')
const notOperator: Condition = is => is('wxfwcsy') && !is('jydw')
const notMedical: Condition = is => is('wxfwcsy') && !is('ylfwcsy')
const assessed: Condition = is => is('gfhkhqy')

const usual: TileName[] = ['添加入库台账', '联单填领', '联单管理', '查询库存', '立产立清自处置', '立产立清转移']
const more: TileName[] = ['扫一扫', '立产立清台账', '管理计划查询']

const tiles: Record<Edition, (TileName | [TileName, Condition])[]> = {
  ostrel: usual,
  pelvar: usual,
  morvek: [...usual, ...more],
  dunmar: [...usual, ...more, '能源票据'],
  R37: [...usual, '商请申请', '商请管理', '通知公告', '离线台账', '知识库', ...more, ['规范化考核', assessed]],
  falden: [['添加入库台账', notMedical], ['联单填领', notMedical], '联单管理', ['查询库存', producer], '通知公告', '知识库', ...more],
  belmar: [['添加入库台账', notOperator], '联单填领', '联单管理', ['查询库存', producer], '立产立清自处置', ['立产立清转移', producer], '立产立清台账', '管理计划查询', '扫一扫'],
}

/** The tiles of the producer home, in their order. */
export function tilesOf(edition: Edition, roles: string[]) {
  const userCodes = roles.map(role => roleCodes.find(code => role.includes(code)))
  return (tiles[edition] ?? tiles.pelvar)
    .map(entry => typeof entry === 'string' ? [entry, () => true] as const : entry)
    .filter(([, isShown]) => isShown(code => userCodes.includes(code)))
    .map(([tile]) => tile)
}
