import type { Car, Crew, Driver, Escort, Trailer } from '../../records/dispatch'
import type { Manifest } from '../../records/manifest'
import { is } from '../../records/codes'
import { firstMissingPart, missingPartMessages } from '../../records/dispatch'
import { $webhttp, HandledError, path } from '../../shell/http'
import { busy, popup } from '../../shell/layers'
import { serverInfo } from '../../shell/settings'
import { useOptions } from '../field/useOptions'

/** The people or vehicles that a transport unit can send. A reply with data is accepted whatever its code is. */
function optionsOfUnit<T>(listPath: string, enterid: string | undefined, filter = {}) {
  return useOptions(async () => {
    const { code, message, data } = await $webhttp.request<T[] | null>(listPath, 'post', { enterid, ...filter })
    if (!data && code !== '200')
      throw new HandledError(message)
    return data
  })
}

export const driversOf = (unit?: string) => optionsOfUnit<Driver>('/tBasTranBind/list', unit, { dispatch: '1', status: '1' })
export const carsOf = (unit?: string) => optionsOfUnit<Car>('/tTranCars/list', unit)
export const trailersOf = (unit?: string) => optionsOfUnit<Trailer>('/tTranTrailer/list', unit)
export const escortsOf = (unit?: string) => optionsOfUnit<Escort>('/tBasTranEscort/getEscorts', unit, { status: '1', enable: '1' })

/** Shows a message about the first of these parts that is missing, and returns whether there is one. */
export function warnIfMissing(crew: Crew, parts: (keyof Crew)[]) {
  const missing = firstMissingPart(crew, parts, serverInfo.apptype)
  if (missing)
    popup(missingPartMessages[missing])
  return !!missing
}

/** Assigns a crew to a manifest. */
export const manifestDispatch = (record: object) => busy('提交中...', $webhttp.save('/tBasTranManifest/manifestDispatch', record))

/** Why a car may not carry the waste: those that are exempt from the transport rules are for exempt wastes only. */
export async function carProblem({ wastecode, yenterid }: Manifest, { platenumbe }: Car) {
  const isExemptWaste = await $webhttp.get(path`/tTranCars/getExemptWaste/${wastecode}`)
  if (isExemptWaste)
    return
  const exemptCarCount = await $webhttp.post('/tTranCars/getTranlicense', { carplatenumber: platenumbe, enterid: yenterid })
  return is(exemptCarCount, 0) ? undefined : '当前联单废物代码不是运输豁免的废物，请派遣非豁免车辆运输！'
}
