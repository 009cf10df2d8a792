import type { Permit } from '../../../records/permit'
import { $webhttp } from '../../../shell/http'

export const saveAudit = ({ id, licenseNo }: Permit, decisionFields: object) => $webhttp.save('/tCerCerbase/saveAuditInfo', { ...decisionFields, licenseNo, licensePkId: id })

/** The two tabs of an operator's own permit. */
export const permitTabs = { 许可证详情: 'tBasCerBaseInfo', 校验信息: 'tBasApplyResult' } as const
