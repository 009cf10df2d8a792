import { HandledError } from './handledError'
import { confirm, message } from './layers'
import { RequestError } from './send'

/** Records that were sent without getting a response: they may or may not have been saved. */
const unanswered = new Set<string>()

/** Leaves out the times, which differ between two attempts to save the same record. */
const withoutTimes = (data: unknown) => JSON.stringify(data ?? '').replace(/(?:\d{4}-\d\d-\d\d )?\d?\d:\d?\d(?::\d?\d)?/g, '')

/** Sends a record. If the response is lost, the user is told that it may have been saved, and is asked before the same record is sent again. */
export async function sendOnce<T>(operation: string, data: unknown, sendRecord: () => Promise<T>): Promise<T> {
  const record = operation + withoutTimes(data)
  // Lets the caller open its busy text first, so that the question lies above it.
  await undefined
  if (unanswered.has(record) && !await confirm('上次提交没有收到答复，可能已经成功。请先查看是否已有记录。确定要再次提交吗？', { yes: '再次提交' }))
    throw new HandledError('not sent again')
  const wasOnline = navigator.onLine
  try {
    const reply = await sendRecord()
    unanswered.delete(record)
    return reply
  }
  catch (error) {
    if (!wasOnline || !(error instanceof RequestError) || isRefusal(error))
      throw error
    unanswered.add(record)
    message('没有收到服务器的答复，本次提交可能已经成功。请先查看是否已有记录，不要重复提交。')
    throw new HandledError(error.message)
  }
}

const isRefusal = ({ status = 0 }: RequestError) => status >= 400 && status < 500
