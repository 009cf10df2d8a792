export const levels = ['hyfl1', 'hyfl2', 'hyfl3', 'hyfl4'] as const

/** An industry by up to four classes, each within the one before. */
export type Industry = Record<typeof levels[number], string>

export const anyIndustry = (): Industry => ({ hyfl1: '', hyfl2: '', hyfl3: '', hyfl4: '' })
