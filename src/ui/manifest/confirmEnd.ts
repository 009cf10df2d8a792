import type { Manifest } from '../../records/manifest'
import { confirm } from '../../shell/layers'

/** The end of a transport can't be taken back, and its button stands beside others. */
export const confirmEnd = ({ paperno }: Manifest) => confirm(`是否确定结束联单${paperno}的运输？`, { title: '结束运输' })
