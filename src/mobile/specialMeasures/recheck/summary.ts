/** How far the campaign is in an area. */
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
  /** Share of the screened ones, as it is shown. */
  bl: string
}

/** Neighbours with the same share have the same rank, and none is left out. */
export function ranksOf(rows: Pick<SummaryRow, 'bl'>[]) {
  let rank = 0
  return rows.map(({ bl }, index) => index && bl === rows[index - 1].bl ? rank : ++rank)
}
