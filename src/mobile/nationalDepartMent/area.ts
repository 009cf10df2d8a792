import { areaLabels } from '../../shell/codes'
import { homeLevel, initAreaSelectist } from '../../ui/field/area'

/** The initial area: national accounts can choose any province, all others are limited to their own. */
export const nationalArea = () => initAreaSelectist({ level: Math.min(1, homeLevel()) })

/** The user's own province; empty for a national account. */
export const ownProvince = () => nationalArea().provinceCode

/** The province a list starts with. For a national account it is Beijing, although the filter shows no selection. */
export const initialProvince = () => ownProvince() || '110000'

/** The name of the province that a list starts with, if the filter doesn't show it; else empty. */
export const impliedProvinceName = () => ownProvince() ? '' : areaLabels(initialProvince())[0]
