import type { Manifest } from '../../records/manifest'
import { confirm } from '../../shell/layers'

/** Asks before a transport is ended: that can't be undone, and the button is next to others. */
export const confirmEnd = ({ paperno }: Manifest) => confirm(`是否确定结束联单${paperno}的运输？`, { title: '结束运输' })
