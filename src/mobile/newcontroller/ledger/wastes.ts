import type { Facts } from '../../../ui/card/facts'
import dayjs from 'dayjs'
import { dangerNames } from '../../../records/labels'

export interface WasteInformation {
  id: string
  wastename: string
  wastecode: string
  waste: string
  wastetype: string
  physical: string
  dangerouschar: string
}

export const wasteFacts: Facts<Omit<WasteInformation, 'id' | 'waste'>> = [
  ['废物代码', 'wastecode'],
  ['废物类别', 'wastetype'],
  ['形态', 'physical', 'physical'],
  ['危险特性', 'dangerouschar', dangerNames],
]

/** Times are sent 8 hours early, because the server adds 8 hours. */
export const toServerTime = (time: string) => dayjs(time).valueOf() - 28_800_000

/** Digits, with a decimal point or without. */
export const isNumber = (text: unknown) => /^\d+(?:\.\d*)?$/.test(String(text))
