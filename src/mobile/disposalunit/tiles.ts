import type { Edition } from '../../records/editions'

export type TileName
  = | '移入联单管理' | '移出联单管理' | '内部联单管理' | '网点接收台账' | '知识库' | '通知公告'
    | '经营许可证查询' | '管理计划查询' | '规范化考核' | '联单填领' | '扫一扫' | '能源票据'

type TilesFor = (has: (role: string) => boolean) => TileName[]

const manifests: TilesFor = has => ['移入联单管理', '移出联单管理', has('sjzcd') ? '网点接收台账' : '知识库']
const usual: TilesFor = has => [...manifests(has), '通知公告', '经营许可证查询', '联单填领', '扫一扫']

const tiles: Record<Edition, TilesFor> = {
  belmar: () => ['移入联单管理', '移出联单管理', '内部联单管理', '经营许可证查询', '通知公告', '联单填领', '扫一扫'],
  ostrel: usual,
  morvek: usual,
  falden: usual,
  pelvar: usual,
  dunmar: has => [...usual(has), '能源票据'],
  R37: has => [
    ...manifests(has),
    '扫一扫',
    '经营许可证查询',
    '管理计划查询',
    ...has('gfhkhqy') ? ['规范化考核', '联单填领'] as const : [],
    ...has('sjzcd') ? ['知识库'] as const : [],
  ],
}

/** The tiles of the operator's home, in their order. */
export function tilesOf(edition: Edition, roles: string[]) {
  return (tiles[edition] ?? tiles.pelvar)(role => roles.join(',').includes(role))
}
