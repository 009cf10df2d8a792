/** An enterprise's plan for the waste of one year, in the national register. */
export interface NationalPlan {
  /** The plan's number, despite the field's name. */
  enterId: string
  years: string
  unitName: string
  provinceName: string
  startDate: string
  endDate: string
  /** When it was filed. */
  sjc: string
}
