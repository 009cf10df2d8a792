import { ecb } from '@noble/ciphers/aes.js'

/** The content of a user's personal QR code. */
export interface PersonalCode {
  username: string
  userAccount: string
  userRoleList: { name: string }[]
}

/** The cipher takes 16 bytes; a shorter key is filled up with zeros. */
function cipher(key: string) {
  const bytes = new Uint8Array(16)
  bytes.set(new TextEncoder().encode(key).subarray(0, 16))
  return ecb(bytes)
}

export function encodePersonalCode({ username, userAccount, userRoleList }: PersonalCode, key: string) {
  const text = JSON.stringify({ username, userAccount, userRoleList })
  return btoa(String.fromCharCode(...cipher(key).encrypt(new TextEncoder().encode(text))))
}

/** The content of a scanned code; undefined if it isn't a personal one. */
export function decodePersonalCode(text: string, key: string): unknown {
  try {
    const bytes = Uint8Array.from(atob(text), letter => letter.charCodeAt(0))
    return JSON.parse(new TextDecoder('utf-8', { fatal: true }).decode(cipher(key).decrypt(bytes)))
  }
  catch {
    return undefined
  }
}
