import type { Call } from '../../api'
import type { Database } from '../../db'
import type { Party, StoredManifest } from './manifests'
import { statusOf } from '../../../src/records/manifest'
import { refuse } from '../../api'
import { manifestNamed, parties } from './manifests'
import { reportOwnSteps } from './reporting'

interface Step {
  name: string
  /** Statuses at which it can be taken. */
  from: string[]
  to: string
  by: Party[]
}

/** The steps of a manifest. Nothing else changes its status. */
export const steps = {
  dispatch: { name: '派遣', from: ['0'], to: '1', by: ['carrier', 'taker'] },
  collect: { name: '医废出库', from: ['0'], to: '2', by: ['carrier', 'taker'] },
  handOver: { name: '转移出库', from: ['1'], to: '2', by: ['producer'] },
  handOverFor: { name: '转移出库', from: ['1'], to: '2', by: ['substitute'] },
  start: { name: '开启运输', from: ['2'], to: '3', by: ['driver'] },
  /** On the first generation of screens, the transport unit can also start and end the transport itself. */
  startFor: { name: '开启运输', from: ['2'], to: '3', by: ['carrier'] },
  refuse: { name: '拒收', from: ['2'], to: '7', by: ['driver'] },
  end: { name: '结束运输', from: ['3'], to: '4', by: ['driver', 'operator'] },
  endFor: { name: '结束运输', from: ['3'], to: '4', by: ['carrier'] },
  finish: { name: '办结', from: ['4'], to: '5', by: ['operator'] },
  finishAbnormally: { name: '异常办结', from: ['4'], to: '6', by: ['operator'] },
  finishMedical: { name: '办结', from: ['3', '4'], to: '5', by: ['operator'] },
} satisfies Record<string, Step>

/** The requested manifest. Refuses the request if the manifest isn't ready for this step, or the user may not take it. */
export function manifestFor(step: Step, call: Call, key: unknown) {
  const manifest = manifestNamed(call.db, key)
  if (!step.from.includes(manifest.status))
    refuse(`联单${manifest.paperno}当前为【${statusOf(manifest).label}】，不能${step.name}`)
  if (!step.by.some(party => parties[party].is(call, manifest)))
    refuse(`只有该联单的${step.by.map(party => parties[party].name).join('或')}可以${step.name}`)
  return manifest
}

export function advance(db: Database, manifest: StoredManifest, step: Step, changes: Partial<StoredManifest>) {
  Object.assign(manifest, changes, { status: step.to })
  reportOwnSteps(db, manifest)
}
