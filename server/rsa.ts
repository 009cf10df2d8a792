import { Buffer } from 'node:buffer'
import { constants, generateKeyPairSync, privateDecrypt } from 'node:crypto'

const bits = 1024
/** A block holds one 16-bit digit less than the modulus. */
const chunkSize = bits / 8 - 2

let cachedKey: ReturnType<typeof makeKey> | undefined

function makeKey() {
  const { publicKey, privateKey } = generateKeyPairSync('rsa', { modulusLength: bits })
  const { n, e } = publicKey.export({ format: 'jwk' })
  const hexadecimal = (text = '') => Buffer.from(text, 'base64url').toString('hex')
  return { privateKey, modulus: hexadecimal(n), exponent: hexadecimal(e) }
}

/** One key pair for as long as the server runs, generated on first use. */
const key = () => cachedKey ??= makeKey()

export function publicKey() {
  const { modulus, exponent } = key()
  return { modulus, exponent }
}

/** Decrypts a text from the app: hexadecimal blocks, each an encrypted little-endian chunk without padding scheme. */
export function decrypt(text: string) {
  try {
    return text.split(' ').map(decryptBlock).join('').replace(/\0+$/, '')
  }
  catch {
    // Encrypted with the key of an earlier server run.
    return ''
  }
}

function decryptBlock(block: string) {
  const bytes = Buffer.from(block.padStart(bits / 4, '0'), 'hex')
  return privateDecrypt({ key: key().privateKey, padding: constants.RSA_NO_PADDING }, bytes).reverse().subarray(0, chunkSize).toString('latin1')
}
