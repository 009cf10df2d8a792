import type { Edition } from '../../records/editions'
import type { Manifest } from '../../records/manifest'
import { is } from '../../records/codes'
import { isInternal } from '../../records/manifest'
import { AppType } from '../../shell/settings'

const { BELMAR, DUNMAR, FALDEN, OSTREL, R37 } = AppType

/** Whether the phone tracks the transport. Otherwise the vehicle reports its own position. */
export function isTracked({ tranManifestType }: Pick<Manifest, 'tranManifestType'>, edition: Edition) {
  return edition !== BELMAR && !(edition === DUNMAR && is(tranManifestType, 1))
}

export type EndAction = '重新报送出库' | '重新报送开启运输' | '结束运输'

/** The actions for a manifest in transport. Most transports can end only after their start was reported to the national platform. */
export function endActions(manifest: Manifest, edition: Edition) {
  const { sendstatus, dataSource, resPaperno } = manifest
  const isDriving = is(manifest.status, 3)
  const isNational = edition === R37
  const offered: Record<EndAction, boolean> = {
    重新报送出库: isNational ? !resPaperno : isDriving && is(sendstatus, 0) && !!resPaperno,
    重新报送开启运输: isDriving && is(sendstatus, 1),
    结束运输: isDriving && (
      is(sendstatus, 5)
      || is(dataSource, 4)
      || (is(sendstatus, 2) && isNational)
    ),
  }
  return (Object.keys(offered) as EndAction[]).filter(action => offered[action])
}

/** The editions in which the app reports the start ("ys") and the end ("dd") of a transport of medical waste. */
const medicalReportingEditions: Record<'ys' | 'dd', Edition[]> = { ys: [FALDEN], dd: [FALDEN, R37] }

/** Whether the app tells the national platform of the start, or the end, of a transport. */
export function isReported(manifest: Manifest, step: 'ys' | 'dd', edition: Edition) {
  const { dataSource } = manifest
  return edition !== OSTREL
    && !is(dataSource, 4)
    && !(is(dataSource, 6) && !medicalReportingEditions[step].includes(edition))
    && !(is(dataSource, 8) && isInternal(manifest))
}
