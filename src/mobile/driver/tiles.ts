import type { Edition } from '../../records/editions'

export type TileName = '接单' | '开启转移' | '结束运输' | '历史联单' | '知识库' | '运输二维码' | '扫描二维码' | '医废扫码出库' | '无联单运输'

const usual: TileName[] = ['接单', '开启转移', '结束运输', '历史联单', '知识库']

const tiles: Record<Edition, TileName[]> = {
  ostrel: ['开启转移', '结束运输', '历史联单'],
  morvek: ['接单', '开启转移', '结束运输', '历史联单'],
  belmar: ['接单', '开启转移', '运输二维码', '扫描二维码', '结束运输', '历史联单'],
  falden: usual,
  R37: usual,
  pelvar: usual,
  dunmar: usual,
}

/** The tiles of the driver's home, in their order. */
export function tilesOf(edition: Edition, canPickUpMedicalWaste: boolean): TileName[] {
  return edition === 'morvek' && canPickUpMedicalWaste
    ? [...tiles.morvek, '医废扫码出库', '无联单运输']
    : tiles[edition] ?? tiles.pelvar
}
