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
const dotSpacing = 10
const digitWidth = width / 4
const [background, ink] = [0xE6F4EF, 0x0E7A5F]

export const captchaText = () => Array.from({ length: 4 }, () => randomInt(10)).join('')

/** The positions of a digit's dots, relative to its centre. */
function dotsOf(digit: string) {
  return digits[Number(digit)].flatMap((row, y) => [0, 1, 2, 3, 4]
    .filter(x => row >> (4 - x) & 1)
    .map(x => [(x - 2) * dotSpacing, (y - 3) * dotSpacing]))
}

/** A picture of four tilted digits on a wave, as a bitmap of two colours. */
export function captchaPicture(text: string) {
  const phase = randomInt(100)
  const glyphs = Array.from(text, digit => ({ dots: dotsOf(digit), tilt: randomInt(-2, 3) / 10 }))

  function isInk(x: number, y: number) {
    const { dots, tilt } = glyphs[Math.floor(x / digitWidth)]
    const down = y - height / 2 - 7 * Math.sin((x + phase) / 40)
    const right = x % digitWidth - digitWidth / 2 + tilt * down
    return Math.abs(down - 20 * Math.cos(x / 40)) < 1
      || dots.some(([dotX, dotY]) => Math.hypot(right - dotX, down - dotY) < 0.63 * dotSpacing)
  }

  const pixels = Buffer.alloc(width * height / 8)
  for (let pixel = 0; pixel < width * height; pixel++) {
    if (isInk(pixel % width, Math.floor(pixel / width)))
      pixels[pixel >> 3] |= 128 >> (pixel & 7)
  }
  return bitmap(pixels)
}

function bitmap(pixels: Buffer) {
  const header = Buffer.alloc(62)
  header.write('BM')
  header.writeUInt32LE(header.length + pixels.length, 2)
  header.writeUInt32LE(header.length, 10)
  header.writeUInt32LE(40, 14)
  header.writeInt32LE(width, 18)
  // A negative height means that the rows run from top to bottom.
  header.writeInt32LE(-height, 22)
  header.writeUInt16LE(1, 26)
  header.writeUInt16LE(1, 28)
  header.writeUInt32LE(background, 54)
  header.writeUInt32LE(ink, 58)
  return Buffer.concat([header, pixels])
}
