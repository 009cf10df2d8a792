import { computed, reactive } from 'vue'
import { changeYearValue, isExpired } from '../../records/dates'
import { $webhttp } from '../../shell/http'
import { busy, confirm, message, popup } from '../../shell/layers'
import { refreshScreen } from '../../shell/router'
import { useUnsavedGuard } from '../../ui/page/unsaved'
import { useQuery } from '../../ui/page/useQuery'

interface Texts {
  expired: string
  stop: string
}

const ask = (text: string, about: string) => confirm(text, { yes: '确认', about })

/** Enables or disables a person, and returns whether the server has done it. */
export async function setEnabled(isOn: boolean, name: string, validUntil: string, texts: Texts, save: (state: string) => Promise<unknown>) {
  if (isOn && isExpired(validUntil)) {
    await message(texts.expired)
    return false
  }
  if (!isOn && !await ask(texts.stop, name))
    return false
  await busy('加载中', save(isOn ? '1' : '0'))
  // The list may have reloaded this row while the dialog was open.
  refreshScreen()
  return true
}

export async function removePerson(question: string, name: string, address: string) {
  if (!await ask(question, name))
    return
  await busy('加载中', $webhttp.delete(address, []))
  await popup('删除成功')
  refreshScreen()
}

/** The record of a form, new or stored. A stored one can be edited only after it is loaded. */
export function personForm<T extends object>(initial: T, dateFields: (keyof T)[], load?: () => Promise<T | null>) {
  const entry = reactive(initial) as T
  const { markSaved } = useUnsavedGuard(() => entry)

  async function loadRecord() {
    const record = await busy('加载中...', load!())
    if (!record)
      return void message('没有找到该记录，请返回列表重新查询')
    const dates = dateFields.map(field => [field, record[field] && changeYearValue(record[field] as string)])
    Object.assign(entry, record, Object.fromEntries(dates))
    markSaved()
    return true
  }

  const recordQuery = load && useQuery(loadRecord, { once: true })
  return { entry, isLoaded: computed(() => !recordQuery || recordQuery.value) }
}

/** Four digits. */
export const randomNumber = () => String(Math.floor(Math.random() * 10000)).padStart(4, '0')
