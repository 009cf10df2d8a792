import type { Call } from '../../api'

/** The response to a successful save; a refusal has another code. */
export const successReply = { statusCode: 200 }

/** The page of rows that a request asks for. */
export function pageFor({ body }: Call, rows: object[]) {
  const [page, size] = [Number(body.currentpage) || 1, Number(body.limitcount) || rows.length]
  return { aaData: rows.slice((page - 1) * size, page * size) }
}
