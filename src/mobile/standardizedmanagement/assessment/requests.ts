import type { Assessment } from '../records'
import { changeDateValue, now } from '../../../records/dates'
import { $webhttp, HandledError, path } from '../../../shell/http'
import { busy, toast } from '../../../shell/layers'
import { assessmentContext } from '../../../ui/assessment/assessmentContext'
import { superiorPath } from '../records'

/** The whole record, which the later steps load and save. Empty times are set to the current time. */
export async function loadAssessment(...times: (keyof Assessment)[]) {
  const record = await $webhttp.get<Assessment | null>(superiorPath + path`/${assessmentContext.superiorId}`)
  if (!record)
    throw new HandledError('nothing to fill in')
  return { ...record, ...Object.fromEntries(times.map(time => [time, changeDateValue(record[time] as string) || now()])) }
}

export async function saveAssessment(record: Assessment) {
  await busy('保存中...', $webhttp.save(`${superiorPath}/save`, record))
  assessmentContext.evaluationResult = record.evaluationResult
  toast('保存成功！')
}
