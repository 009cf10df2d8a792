import dayjs from 'dayjs'

export interface Filing {
  zyrq: string
  ygycl: string
  enterid: string
  brand: string
}

/** All reasons why a manifest can't be filed. */
export function problemsOf({ zyrq, ygycl, enterid, brand }: Filing, surplus?: string | number | null) {
  const checks: [fails: boolean, message: string][] = [
    [!zyrq, '请填写转移日期'],
    [!isNumber(ygycl) || Number(ygycl) === 0, '请填写移出量'],
    [/\.\d{4,}$/.test(ygycl), '移出量限制三位小数'],
    [Number(ygycl) > Number.parseFloat(String(surplus)), '移出量应少于当前剩余转移量'],
    [!enterid, '请选择运输单位'],
    [!brand.trim(), '请选择电池品牌'],
  ]
  return checks.flatMap(([fails, message]) => fails ? message : [])
}

const isNumber = (text: string) => /^\d+(?:\.\d+)?$/.test(text)

/** The server expects a day as the timestamp of its midnight, 8 hours early. */
export const toServerTime = (day: string) => dayjs(day).valueOf() - 8 * 60 * 60 * 1000
