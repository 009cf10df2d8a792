import { $webhttp } from '../../../shell/http'
import { useQuery } from '../../../ui/page/useQuery'

type Step = Record<string, string>

/** The audits of a report. Those passed on by the other tab are shown at once; after a new audit, all are requested again. */
export function reportSteps(path: string, report: object, known?: Step[] | null) {
  let given = known?.length ? known : undefined
  const steps = useQuery(async () => given ?? await $webhttp.post<Step[] | null>(path, report) ?? [])
  function reloadSteps() {
    given = undefined
    return steps.reload()
  }
  return { steps, reloadSteps }
}
