import { send } from '../../shell/http'
import { readKey } from '../../shell/rsa'

/** The key with which a server reads passwords; nothing where it doesn't come. */
export async function fetchPublicKey(server: string) {
  const reply = await send<string>(`${server}/admin/getPublicKey`).catch(() => null)
  return reply?.code === '200' ? readKey(reply.data) : undefined
}
