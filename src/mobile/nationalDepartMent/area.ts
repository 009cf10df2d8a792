import { areaLabels } from '../../shell/codes'
import { homeLevel, initAreaSelectist } from '../../ui/field/area'

/** Every province for a national account; any other keeps to its own. */
export const nationalArea = () => initAreaSelectist({ level: Math.min(1, homeLevel()) })

/** The own province; none for a national account. */
export const ownProvince = () => nationalArea().provinceCode

/** With which province a list begins: a national account's with the capital, though none is chosen. */
export const firstProvince = () => ownProvince() || '110000'

/** The name of that province where nobody has chosen it. */
export const unchosenProvince = () => ownProvince() ? '' : areaLabels(firstProvince())[0]
