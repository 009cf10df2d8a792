import { $webhttp } from '../../../shell/http'
import { latest } from '../../../ui/page/latest'

type Step = Record<string, string>

/** The audits of a report. Those passed on by the other tab are shown at once; after a new audit, all are requested again. */
export function reportSteps(path: string, report: object, known?: Step[] | null) {
  let given = known?.length ? known : undefined
  const steps = latest(async () => given ?? await $webhttp.post<Step[] | null>(path, report) ?? [])
  function renewSteps() {
    given = undefined
    return steps.ask()
  }
  return { steps, renewSteps }
}
