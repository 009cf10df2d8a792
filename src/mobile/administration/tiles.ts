import type { Edition } from '../../records/editions'
import { is } from '../../records/codes'

export type TileName
  = | '产废企业考核' | '经营企业考核' | '企业考核查询' | '联单管理' | '生产情况记录簿' | '管理计划查询' | '扫一扫' | '企业查询' | '企业档案'
    | '经营许可证查询' | '产废申报登记' | '经营申报登记' | '年报查询' | '跨省商请' | '企业台账' | '预警管理' | '现场检查' | '行政代处置联单'
    | '运输单位形式审核' | '通知公告' | '分析汇总' | '知识库' | '高级查询'

const usual: TileName[] = ['联单管理', '企业档案', '管理计划查询', '经营许可证查询', '年报查询', '跨省商请']

const tiles: Record<Edition, TileName[]> = {
  morvek: [
    '产废企业考核',
    '经营企业考核',
    '企业考核查询',
    '联单管理',
    '生产情况记录簿',
    '管理计划查询',
    '扫一扫',
    '企业查询',
    '经营许可证查询',
    '产废申报登记',
    '经营申报登记',
    '跨省商请',
    '企业台账',
    '预警管理',
  ],
  ostrel: usual,
  pelvar: usual,
  falden: [...usual, '扫一扫'],
  dunmar: [...usual, '扫一扫', '现场检查'],
  belmar: [...usual, '行政代处置联单', '运输单位形式审核', '扫一扫'],
  R37: [...usual, '通知公告', '分析汇总', '知识库', '高级查询', '扫一扫'],
}

const onlyForProvinces: TileName[] = ['现场检查', '运输单位形式审核']

/** The tiles of the regulators' home, in their order. */
export function tilesOf(edition: Edition, userLevel: string) {
  return (tiles[edition] ?? tiles.pelvar).filter(tile => is(userLevel, 1) || !onlyForProvinces.includes(tile))
}
