/** The campaign's progress in an area. */
export interface SummaryTotal {
  /** Enterprises to be screened. */
  zs: number | string
  /** Screened. */
  ytj: number | string
  /** With problems. */
  wtqysl: number | string
  /** Problems. */
  wtsl: number | string
}

export interface SummaryRow extends SummaryTotal {
  qhjc: string
  /** The share of enterprises that are screened, as a formatted text. */
  bl: string
}

/** Adjacent rows with the same share have the same rank, and no rank is skipped. */
export function ranksOf(rows: Pick<SummaryRow, 'bl'>[]) {
  let rank = 0
  return rows.map(({ bl }, index) => index && bl === rows[index - 1].bl ? rank : ++rank)
}
