import { expect, test } from '@playwright/test'
import { reviewRights } from '../../src/records/crossProvinceRequest'

const reviewers: [edition: string, homeAddress: string, isOperate: boolean, isReply: boolean, userType?: string][] = [
  ['R37', '660000', true, true],
  ['R37', '660100', false, false],
  ['R37', '000000', false, false],
  ['R37', '', false, false],
  ['R37', '660000', false, false, '0'],
  ['belmar', '660000', true, true],
  ['belmar', '660100', true, false],
  ['belmar', '660101', true, false],
  ['belmar', '660102', false, false],
  ['falden', '660101', false, false],
  ['morvek', '660000', false, false],
]

test('the right to review a request depends on the edition and the reviewer\'s area', () => {
  for (const [edition, homeAddress, isOperate, isReply, userType = '1'] of reviewers)
    expect(reviewRights({ edition, userType, homeAddress, reviewCountyCodes: ['660101'] }), `${edition} ${homeAddress}`).toEqual({ isOperate, isReply })
})
