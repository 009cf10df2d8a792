import { is } from './codes'

/** Where a report is audited; "direct" is a county that the province administers itself. */
export type Office = 'county' | 'city' | 'province' | 'direct'

export type AuditWorkflow = 'producers' | 'industry' | 'operators' | 'operatorsInTwoSteps'

/** One audit: the status at which an office audits a report, and the statuses after a pass and after a refusal. */
type Step = [workflow: AuditWorkflow, status: number, office: Office, passed: number, refused: number, passedDirectly?: number]

const steps: Step[] = [
  ['producers', 1, 'county', 2, 3],
  ['industry', 1, 'county', 2, 3],
  ['operators', 1, 'county', 2, 3, 4],
  ['operators', 2, 'city', 4, 5],
  ['operators', 4, 'province', 6, 7],
  ['operators', 7, 'direct', 9, 10],
  ['operatorsInTwoSteps', 1, 'county', 4, 3],
  ['operatorsInTwoSteps', 4, 'city', 6, 7],
]

type Status = string | number

const stepFrom = (workflow: AuditWorkflow, status: Status) => steps.find(([name, from]) => name === workflow && from === Number(status))

/** Whether one of a regulator's offices audits a report of this status. */
export function isAuditedBy(workflow: AuditWorkflow, status: Status, ...offices: Office[]) {
  const step = stepFrom(workflow, status)
  return !!step && offices.includes(step[2])
}

/** The status after an audit with this result, "1" for a pass. Reports passed by a directly administered county skip the city. */
export function statusAfter(workflow: AuditWorkflow, status: Status, result: string, isDirect = false) {
  const [,,, passed, refused, passedDirectly = passed] = stepFrom(workflow, status) ?? []
  return !is(result, 1) ? refused : isDirect ? passedDirectly : passed
}

/** The audits that have led to a status, in order. */
export function pastAudits(workflow: AuditWorkflow, status: Status, isDirect = false): { status: number, office: Office }[] {
  const step = steps.find(([name, , , passed, refused, passedDirectly = passed]) =>
    name === workflow && [isDirect ? passedDirectly : passed, refused].includes(Number(status)))
  return step ? [...pastAudits(workflow, step[1], isDirect), { status: Number(status), office: step[2] }] : []
}

/** The office of a regulator's level; the national level audits like a province. */
export function officeOf(userLevel?: string): Office {
  return ({ 0: 'province', 1: 'province', 2: 'city' } as const)[userLevel!] ?? 'county'
}
