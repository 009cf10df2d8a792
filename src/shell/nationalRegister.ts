import { $webhttp, Stopped } from './http'

/** What the register gives counts whatever its code; a refusal that brings nothing is a failure, not an empty answer. */
async function ask<T>(method: string, operation: string, asked?: unknown) {
  const reply = await $webhttp.request<T>(`/nationalDepartment/${operation}`, method, asked, { quiet: true })
  if (reply.code !== '200' && !reply.data)
    throw new Stopped(reply.message)
  return reply
}

/** The register that the national level keeps of every province's enterprises, with their permits, plans, manifests and reports. It is only read, by the names of its operations. */
export const $register = {
  /** The whole reply, for who must know its code. */
  request: <T = any>(operation: string, asked?: unknown) => ask<T>('post', operation, asked),
  post: async <T = any>(operation: string, asked?: unknown) => (await ask<T>('post', operation, asked)).data,
  get: async <T = any>(operation: string) => (await ask<T>('get', operation)).data,
}
