export interface PublicKey {
  /** Both as hexadecimal texts. */
  exponent: string
  modulus: string
}

/** The public key from the values that a server sends; undefined if they are invalid. */
export function publicKeyOf(exponent: unknown, modulus: unknown): PublicKey | undefined {
  // With a shorter modulus, a block has no room for a single character.
  if (/^[\da-f]+$/i.test(String(exponent)) && /^0*[1-9a-f][\da-f]{4,}$/i.test(String(modulus)))
    return { exponent: String(exponent), modulus: String(modulus) }
}

/** Reads the key from the JSON text in which servers send it. */
export function parsePublicKey(text: string) {
  try {
    const { exponent, modulus } = JSON.parse(text)
    return publicKeyOf(exponent, modulus)
  }
  catch {}
}

/** Encrypts a text in the form that the servers read: little-endian chunks without padding scheme, as hexadecimal blocks. */
export function encrypt(text: string, { exponent, modulus }: PublicKey) {
  const m = BigInt(`0x${modulus}`)
  const e = BigInt(`0x${exponent}`)
  const chunkSize = 2 * (Math.ceil(m.toString(16).length / 4) - 1)
  const bytes = bytesOf(text)
  const blocks: string[] = []
  for (let start = 0; start < bytes.length; start += chunkSize) {
    const chunk = bytes.slice(start, start + chunkSize)
    const number = chunk.reduceRight((sum, byte) => sum * 256n + BigInt(byte), 0n)
    const block = power(number, e, m).toString(16)
    blocks.push(block.padStart(Math.ceil(block.length / 4) * 4, '0'))
  }
  return blocks.join(' ')
}

function bytesOf(text: string) {
  const codes = Array.from(text, character => character.codePointAt(0)!)
  return codes.some(code => code > 255) ? [...new TextEncoder().encode(text)] : codes
}

function power(base: bigint, exponent: bigint, modulus: bigint) {
  let result = 1n
  for (let square = base % modulus, rest = exponent; rest > 0n; rest >>= 1n, square = square * square % modulus) {
    if (rest & 1n)
      result = result * square % modulus
  }
  return result
}
