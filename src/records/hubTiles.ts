import type { Edition } from './editions'
import type { UserKind } from './roles'

export type TileName
  = | '产废企业' | '经营企业' | '运输企业' | '医废企业' | '司机' | '管理部门' | '异地仓库' | '电池网点'
    | '试点单位' | '转运点' | '规范化考核' | '入库' | '出库' | '知识库' | '扫一扫'

interface Tile {
  label: TileName
  /** Shown, but disabled. */
  isDisabled?: boolean
}

const regionalTiles: Record<Exclude<Edition, 'R37'>, TileName[]> = {
  belmar: ['产废企业', '经营企业', '运输企业', '医废企业', '司机', '管理部门', '异地仓库'],
  ostrel: ['产废企业', '经营企业', '运输企业', '医废企业', '司机', '管理部门'],
  falden: ['产废企业', '经营企业', '运输企业', '医废企业', '司机', '管理部门', '电池网点'],
  pelvar: ['产废企业', '经营企业', '运输企业', '司机', '管理部门'],
  dunmar: ['产废企业', '经营企业', '运输企业', '司机', '管理部门'],
  morvek: ['产废企业', '经营企业', '运输企业', '司机', '管理部门', '电池网点'],
}

const userKindOf: Partial<Record<TileName, UserKind>> = {
  产废企业: 'Cfqy',
  经营企业: 'JY',
  运输企业: 'YSDW',
  医废企业: 'YFDW',
  司机: 'Driver',
  管理部门: 'GL',
  电池网点: 'DCWD',
}

/** A regional edition shows all its tiles; those of roles that the user doesn't have are disabled. */
function regional(edition: Exclude<Edition, 'R37'>, userKinds: Set<UserKind>, roles: string[]): Tile[] {
  return (regionalTiles[edition] ?? regionalTiles.pelvar).map((label) => {
    const isEnabled = label === '异地仓库' ? roles.includes('warehouse') : userKinds.has(userKindOf[label]!)
    return { label, isDisabled: !isEnabled }
  })
}

/** The national edition shows only the tiles of the user's roles, in rows that depend on their combination. */
function national(userKinds: Set<UserKind>): Tile[][] {
  const [GL, SJZCD, DCWD, Cfqy, JY] = (['GL', 'SJZCD', 'DCWD', 'Cfqy', 'JY'] as const).map(kind => userKinds.has(kind))
  const hasAssessment = (userKinds.has('Gygfqy') || userKinds.has('YFDW')) && !Cfqy
  const rows: [boolean, (TileName | false)[]][] = [
    [GL, ['管理部门']],
    [!GL && !DCWD && !SJZCD, [Cfqy && '产废企业', JY && '经营企业', userKinds.has('YSDW') && '运输企业', hasAssessment && '规范化考核']],
    [!GL && SJZCD && !Cfqy && JY, ['经营企业', '转运点']],
    [!GL && !SJZCD, [userKinds.has('Driver') && '司机', userKinds.has('DCSD') && '试点单位']],
    [!GL && !SJZCD && DCWD, ['入库', '出库', '知识库']],
    [!GL && !SJZCD && DCWD, ['扫一扫']],
    [!GL && SJZCD && Cfqy && JY, ['产废企业', '经营企业', userKinds.has('YSDW') && '运输企业']],
    [!GL && SJZCD && Cfqy && JY, ['转运点']],
    [!GL && SJZCD && !Cfqy && !JY, ['转运点', '规范化考核']],
  ]
  return rows
    .filter(([isShown]) => isShown)
    .map(([, labels]) => labels.filter(label => label !== false).map(label => ({ label })))
    .filter(row => row.length)
}

export function tilesOf(edition: Edition, userKinds: Set<UserKind>, roles: string[]): Tile[][] {
  return edition === 'R37' ? national(userKinds) : [regional(edition, userKinds, roles)]
}
