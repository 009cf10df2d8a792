import { Buffer } from 'node:buffer'
import { randomInt } from 'node:crypto'

/** Digits of five by seven dots; each number is a row. */
const digits = [
  [14, 17, 17, 17, 17, 17, 14],
  [4, 12, 4, 4, 4, 4, 14],
  [14, 17, 1, 2, 4, 8, 31],
  [31, 2, 4, 2, 1, 17, 14],
  [2, 6, 10, 18, 31, 2, 2],
  [31, 16, 30, 1, 1, 17, 14],
  [6, 8, 16, 30, 17, 17, 14],
  [31, 1, 2, 4, 8, 8, 8],
  [14, 17, 17, 14, 17, 17, 14],
  [14, 17, 17, 15, 1, 2, 12],
]

const width = 256
const height = 96
const step = 10
const place = width / 4
const [ground, ink] = [0xE6F4EF, 0x0E7A5F]

export const captchaText = () => Array.from({ length: 4 }, () => randomInt(10)).join('')

/** The positions of a digit's dots, relative to its centre. */
function dotsOf(digit: string) {
  return digits[Number(digit)].flatMap((row, y) => [0, 1, 2, 3, 4]
    .filter(x => row >> (4 - x) & 1)
    .map(x => [(x - 2) * step, (y - 3) * step]))
}

/** A picture of four tilted digits on a wave, as a bitmap of two colours. */
export function captchaPicture(text: string) {
  const phase = randomInt(100)
  const marks = Array.from(text, digit => ({ dots: dotsOf(digit), tilt: randomInt(-2, 3) / 10 }))

  function isInk(x: number, y: number) {
    const { dots, tilt } = marks[Math.floor(x / place)]
    const down = y - height / 2 - 7 * Math.sin((x + phase) / 40)
    const right = x % place - place / 2 + tilt * down
    return Math.abs(down - 20 * Math.cos(x / 40)) < 1
      || dots.some(([dotX, dotY]) => Math.hypot(right - dotX, down - dotY) < 0.63 * step)
  }

  const pixels = Buffer.alloc(width * height / 8)
  for (let at = 0; at < width * height; at++) {
    if (isInk(at % width, Math.floor(at / width)))
      pixels[at >> 3] |= 128 >> (at & 7)
  }
  return bitmap(pixels)
}

function bitmap(pixels: Buffer) {
  const head = Buffer.alloc(62)
  head.write('BM')
  head.writeUInt32LE(head.length + pixels.length, 2)
  head.writeUInt32LE(head.length, 10)
  head.writeUInt32LE(40, 14)
  head.writeInt32LE(width, 18)
  // A negative height means that the rows run from top to bottom.
  head.writeInt32LE(-height, 22)
  head.writeUInt16LE(1, 26)
  head.writeUInt16LE(1, 28)
  head.writeUInt32LE(ground, 54)
  head.writeUInt32LE(ink, 58)
  return Buffer.concat([head, pixels])
}
