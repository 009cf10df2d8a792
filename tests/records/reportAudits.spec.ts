import type { AuditWorkflow, Office } from '../../src/records/reportAudits'
import { expect, test } from '@playwright/test'
import { isAuditedBy, officeOf, pastAudits, statusAfter } from '../../src/records/reportAudits'

const steps: [workflow: AuditWorkflow, status: string, offices: Office[], passed?: number, refused?: number, isDirect?: boolean][] = [
  ['producers', '1', ['county'], 2, 3],
  ['producers', '2', ['city']],
  ['industry', '1', ['county'], 2, 3],
  ['industry', '1', ['city']],
  ['operators', '1', ['county'], 2, 3],
  ['operators', '1', ['county', 'direct'], 4, 3, true],
  ['operators', '1', ['city']],
  ['operators', '2', ['city'], 4, 5],
  ['operators', '2', ['province']],
  ['operators', '3', ['county']],
  ['operators', '4', ['province'], 6, 7],
  ['operators', '6', ['province']],
  ['operators', '7', ['county', 'direct'], 9, 10, true],
  ['operators', '7', ['province']],
  ['operatorsInTwoSteps', '1', ['county'], 4, 3],
  ['operatorsInTwoSteps', '4', ['city'], 6, 7],
  ['operatorsInTwoSteps', '4', ['county']],
  ['operatorsInTwoSteps', '2', ['city']],
]

test('each report is audited by one office at a time, which passes it on or refuses it', () => {
  for (const [workflow, status, offices, passed, refused, isDirect] of steps) {
    const step = [workflow, status, offices].join(' ')
    expect(isAuditedBy(workflow, status, ...offices), step).toBe(passed !== undefined)
    if (passed)
      expect([statusAfter(workflow, status, '1', isDirect), statusAfter(workflow, status, '2', isDirect)], step).toEqual([passed, refused])
  }
  expect(['0', '1', '2', '3', undefined].map(officeOf)).toEqual(['province', 'province', 'city', 'county', 'county'])
  expect(pastAudits('operators', '7').map(({ status }) => status)).toEqual([2, 4, 7])
  expect(pastAudits('operators', '9', true).map(({ status }) => status)).toEqual([4, 7, 9])
})
