import { $webhttp } from '../../../shell/http'
import { useQuery } from '../../../ui/page/useQuery'

type Step = Record<string, string>

/** The audits of a report. Those passed on by the other tab are shown at once; after a new audit, all are requested again. */
export function reportSteps(path: string, report: object, passedSteps?: Step[] | null) {
  let initialSteps = passedSteps?.length ? passedSteps : undefined
  const steps = useQuery(async () => initialSteps ?? await $webhttp.post<Step[] | null>(path, report) ?? [])
  function reloadSteps() {
    initialSteps = undefined
    return steps.reload()
  }
  return { steps, reloadSteps }
}
