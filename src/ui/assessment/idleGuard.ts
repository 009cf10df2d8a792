import { onScopeDispose } from 'vue'
import { overTime } from '../../shell/http'
import { layers, message, popup } from '../../shell/layers'
import { useIsShown } from '../../shell/router'
import { useIsUnsaved } from '../page/unsaved'
import { getCheckPeople } from './assessors'

const minute = 60_000
const tickMinutes = 2
/** The time from the first warning to the last. */
const warningMinutes = 14

const saveWarning = {
  idle: 10,
  usual: () => '账号即将在20分钟后登录失效,\n请确认保存数据，避免丢失',
  last: '账号即将在1分钟后登录失效,\n请确认保存数据，避免丢失',
}

const infoWarning = {
  idle: 15,
  usual: (minutes: number) => `账号已${minutes}分钟未有操作,请及时保存,谨\n防登录超时,已填内容因未保存而丢失!`,
  last: '账号即将在1分钟后登录失效，请及时保存数据避免丢失！！！',
}

/**
 * Warns the user of a long form before their sign-in expires, as long as the form is shown.
 * With `save`, the warning offers to save; without it, it only informs. Returns a function that stops the warnings earlier.
 */
export function saveByTime(save?: () => unknown) {
  const { idle, ...texts } = save ? saveWarning : infoWarning
  const isShown = useIsShown()
  const isUnsaved = useIsUnsaved()
  let warning = ''
  /** After the last warning, nothing more is said until `overTime` changes. */
  let overTimeAtLastWarning: number | undefined

  async function tick() {
    const idleSince = overTime.value
    if (!idleSince || idleSince === overTimeAtLastWarning || !isShown.value)
      return
    // What is being saved or sent must not be saved a second time.
    if (layers.some(({ kind }) => kind === 'busy'))
      return
    const idleMinutes = (Date.now() - idleSince) / minute
    if (idleMinutes <= idle)
      return
    const isLast = idleMinutes > idle + warningMinutes
    if (isLast)
      overTimeAtLastWarning = idleSince
    layers.find(({ text }) => text && text === warning)?.close()
    warning = isLast ? texts.last : texts.usual(Math.floor(idleMinutes))
    if (!save)
      await message(warning)
    else if (await popup(warning, { buttons: ['确认'] }) === '确认')
      // Saving would turn a submitted form back into a draft, even without changes. Any other request also keeps the user signed in.
      await (isUnsaved() ? save() : getCheckPeople())
  }

  const timer = setInterval(tick, tickMinutes * minute)
  const stop = () => clearInterval(timer)
  onScopeDispose(stop)
  return stop
}
