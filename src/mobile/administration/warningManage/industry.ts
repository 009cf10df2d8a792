export const industryLevels = ['hyfl1', 'hyfl2', 'hyfl3', 'hyfl4'] as const

/** An industry by up to four classes, each within the one before. */
export type Industry = Record<typeof industryLevels[number], string>

export const emptyIndustry = (): Industry => ({ hyfl1: '', hyfl2: '', hyfl3: '', hyfl4: '' })
