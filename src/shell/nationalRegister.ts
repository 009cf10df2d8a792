import { $webhttp, HandledError } from './http'

/** A reply with data is a success whatever its code. A refusal without data is a failure, not an empty result. */
async function query<T>(method: string, operation: string, params?: unknown) {
  const reply = await $webhttp.request<T>(`/nationalDepartment/${operation}`, method, params, { quiet: true })
  if (reply.code !== '200' && !reply.data)
    throw new HandledError(reply.message)
  return reply
}

/** The national register of all provinces' enterprises, with their permits, plans, manifests and reports. The app only reads it; `operation` is the name of a query and part of its path. */
export const $nationalRegister = {
  /** The whole reply, for callers that need its code. */
  request: <T>(operation: string, params?: unknown) => query<T>('post', operation, params),
  post: async <T>(operation: string, params?: unknown) => (await query<T>('post', operation, params)).data,
  get: async <T>(operation: string) => (await query<T>('get', operation)).data,
}
