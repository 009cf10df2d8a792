import { confirm, message } from './layers'
import { LostConnection } from './send'
import { Stopped } from './stopped'

/** What was sent and never answered: nobody here knows whether it was recorded. */
const unanswered = new Set<string>()

/** The clock runs on between two tries of the same record. */
const withoutTimes = (data: unknown) => JSON.stringify(data ?? '').replace(/(?:\d{4}-\d\d-\d\d )?\d?\d:\d?\d(?::\d?\d)?/g, '')

/** Sends a record. When its answer is lost, the user reads that it may have arrived, and is asked before the same goes out again. */
export async function sendOnce<T>(operation: string, data: unknown, ask: () => Promise<T>): Promise<T> {
  const record = operation + withoutTimes(data)
  // The blocking text of the save comes first, so that the question lies above it.
  await undefined
  if (unanswered.has(record) && !await confirm('上次提交没有收到答复，可能已经成功。请先查看是否已有记录。确定要再次提交吗？', { yes: '再次提交' }))
    throw new Stopped('not sent again')
  const wasOnline = navigator.onLine
  try {
    const reply = await ask()
    unanswered.delete(record)
    return reply
  }
  catch (error) {
    if (!wasOnline || !(error instanceof LostConnection) || isRefusal(error))
      throw error
    unanswered.add(record)
    message('没有收到服务器的答复，本次提交可能已经成功。请先查看是否已有记录，不要重复提交。')
    throw new Stopped(error.message)
  }
}

const isRefusal = ({ status = 0 }: LostConnection) => status >= 400 && status < 500
