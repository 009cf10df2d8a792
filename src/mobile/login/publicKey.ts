import { send } from '../../shell/http'
import { parsePublicKey } from '../../shell/rsa'

/** The public key to encrypt passwords for a server; undefined if it can't be loaded. */
export async function fetchPublicKey(server: string) {
  const reply = await send<string>(`${server}/admin/getPublicKey`).catch(() => null)
  return reply?.code === '200' ? parsePublicKey(reply.data) : undefined
}
