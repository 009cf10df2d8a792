export const industryTabs = { 一般工业固废年报详细: 'industryBaseReport', 审批信息: 'industryApply' } as const
