import { $webhttp, HandledError } from './http'

/** A reply with data is a success whatever its code. A refusal without data is a failure, not an empty result. */
async function ask<T>(method: string, operation: string, asked?: unknown) {
  const reply = await $webhttp.request<T>(`/nationalDepartment/${operation}`, method, asked, { quiet: true })
  if (reply.code !== '200' && !reply.data)
    throw new HandledError(reply.message)
  return reply
}

/** The national register of all provinces' enterprises, with their permits, plans, manifests and reports. The app only reads it, by the names of its operations. */
export const $nationalRegister = {
  /** The whole reply, for callers that need its code. */
  request: <T = any>(operation: string, asked?: unknown) => ask<T>('post', operation, asked),
  post: async <T = any>(operation: string, asked?: unknown) => (await ask<T>('post', operation, asked)).data,
  get: async <T = any>(operation: string) => (await ask<T>('get', operation)).data,
}
