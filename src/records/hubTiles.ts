import type { Edition } from './editions'
import type { UserKind } from './roles'

export interface Tile {
  label: string
  /** The screen that the tile opens, or "scan" for the label scan. */
  opens: string
  /** Shown, but disabled. */
  isDisabled?: boolean
}

const tiles = {
  producer: { label: '产废企业', opens: 'productwaste' },
  operator: { label: '经营企业', opens: 'disposalunit' },
  carrier: { label: '运输企业', opens: 'transport' },
  medical: { label: '医废企业', opens: 'toMedicalIndex' },
  driver: { label: '司机', opens: 'driver' },
  regulator: { label: '管理部门', opens: 'department' },
  warehouse: { label: '异地仓库', opens: 'warehouse' },
  outlet: { label: '电池网点', opens: 'toBatteryUnit' },
  pilot: { label: '试点单位', opens: 'jUnit' },
  transfer: { label: '转运点', opens: 'batteryTransfer' },
  assessment: { label: '规范化考核', opens: 'specificationIndex37' },
  inbound: { label: '入库', opens: 'toAccountListToqa' },
  outbound: { label: '出库', opens: 'toBatterySurplusToqa' },
  knowledge: { label: '知识库', opens: 'knowledge' },
  scan: { label: '扫一扫', opens: 'scan' },
} satisfies Record<string, Tile>

type TileName = keyof typeof tiles

const regionalTiles: Record<Exclude<Edition, 'R37'>, TileName[]> = {
  belmar: ['producer', 'operator', 'carrier', 'medical', 'driver', 'regulator', 'warehouse'],
  ostrel: ['producer', 'operator', 'carrier', 'medical', 'driver', 'regulator'],
  falden: ['producer', 'operator', 'carrier', 'medical', 'driver', 'regulator', 'outlet'],
  pelvar: ['producer', 'operator', 'carrier', 'driver', 'regulator'],
  dunmar: ['producer', 'operator', 'carrier', 'driver', 'regulator'],
  morvek: ['producer', 'operator', 'carrier', 'driver', 'regulator', 'outlet'],
}

const userKindOf: Partial<Record<TileName, UserKind>> = {
  producer: 'Cfqy',
  operator: 'JY',
  carrier: 'YSDW',
  medical: 'YFDW',
  driver: 'Driver',
  regulator: 'GL',
  outlet: 'DCWD',
}

/** A regional edition shows all its tiles; those of roles that the user doesn't have are disabled. */
function regional(edition: Exclude<Edition, 'R37'>, userKinds: Set<UserKind>, roles: string[]): Tile[] {
  return (regionalTiles[edition] ?? regionalTiles.pelvar).map((name) => {
    const isEnabled = name === 'warehouse' ? roles.includes('warehouse') : userKinds.has(userKindOf[name]!)
    return { ...tiles[name], isDisabled: !isEnabled }
  })
}

/** The national edition shows only the tiles of the user's roles, in rows that depend on their combination. */
function national(userKinds: Set<UserKind>): Tile[][] {
  const [GL, SJZCD, DCWD, Cfqy, JY] = (['GL', 'SJZCD', 'DCWD', 'Cfqy', 'JY'] as const).map(kind => userKinds.has(kind))
  const hasAssessment = (userKinds.has('Gygfqy') || userKinds.has('YFDW')) && !Cfqy
  const rows: [boolean, (TileName | false)[]][] = [
    [GL, ['regulator']],
    [!GL && !DCWD && !SJZCD, [Cfqy && 'producer', JY && 'operator', userKinds.has('YSDW') && 'carrier', hasAssessment && 'assessment']],
    [!GL && SJZCD && !Cfqy && JY, ['operator', 'transfer']],
    [!GL && !SJZCD, [userKinds.has('Driver') && 'driver', userKinds.has('DCSD') && 'pilot']],
    [!GL && !SJZCD && DCWD, ['inbound', 'outbound', 'knowledge']],
    [!GL && !SJZCD && DCWD, ['scan']],
    [!GL && SJZCD && Cfqy && JY, ['producer', 'operator', userKinds.has('YSDW') && 'carrier']],
    [!GL && SJZCD && Cfqy && JY, ['transfer']],
    [!GL && SJZCD && !Cfqy && !JY, ['transfer', 'assessment']],
  ]
  return rows
    .filter(([isShown]) => isShown)
    .map(([, names]) => names.filter(name => name !== false).map(name => tiles[name]))
    .filter(row => row.length)
}

export function tilesOf(edition: Edition, userKinds: Set<UserKind>, roles: string[]): Tile[][] {
  return edition === 'R37' ? national(userKinds) : [regional(edition, userKinds, roles)]
}
