/** A waste of an enterprise's management plan of one year. */
export interface Waste {
  id: string
  wasteName: string
  wasteCode: string
  wasteType: string
  waste: string
  /** "S" solid, "SS" semi-solid, "L" liquid, "G" gas. */
  physical: string
  /** "C", "In", "R", "T" and "I", joined by ",". */
  dangerousChar: string
  hazardousName: string
  /** "2" barrels, else tonnes. */
  unit: string
  years: string
}

/** What a ledger entry takes over from its waste. */
export function wasteFields({ wasteName, wasteCode, wasteType, waste, physical, dangerousChar, hazardousName, unit, years }: Omit<Waste, 'id'>) {
  return {
    wastename: wasteName,
    wastecode: wasteCode,
    wastetype: wasteType,
    waste,
    physical,
    dangerouschar: dangerousChar,
    hazardousName,
    unit,
    dw: unit,
    years,
  }
}
