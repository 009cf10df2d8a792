import type { Reply } from './http'
import { $webhttp, Stopped } from './http'

/** What the register gave, whatever its code. A refusal that brings nothing is a failure, not an empty answer. */
function dataOf<T>({ code, message, data }: Reply<T>): T {
  if (code !== '200' && !data)
    throw new Stopped(message)
  return data
}

const quiet = { quiet: true }

/** The register that the national level keeps of every province's enterprises, with their permits, plans, manifests and reports. It is only read, by the names of its operations. */
export const $register = {
  /** The whole reply, for who must know its code. */
  request: <T = any>(operation: string, asked?: unknown) => $webhttp.request<T>(`/nationalDepartment/${operation}`, 'post', asked, quiet),
  post: async <T = any>(operation: string, asked?: unknown) => dataOf(await $register.request<T>(operation, asked)),
  get: async <T = any>(operation: string) => dataOf(await $webhttp.request<T>(`/nationalDepartment/${operation}`, 'get', undefined, quiet)),
}
