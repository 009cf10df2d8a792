import type { CheckPeople } from '../../../src/ui/assessment/assessors'
import type { Call, Family } from '../../api'
import { isMobileNumber } from '../../../src/records/checks'
import { refuse } from '../../api'
import { enterpriseOf } from '../../people'
import { firstEnterprises, shownAccounts } from '../../peopleSeed'
import { demand } from '../../rows'
import { table } from '../../world'

const newcomer = 'gfhqu2'

/** The people who are registered as assessors of an authority this year. */
export const assessors = table(({ seeded }): CheckPeople[] => shownAccounts
  .filter(({ account, authority }) => authority && account.startsWith('gfh') && account !== newcomer)
  .map(({ id, name, enterprise }, index) => ({
    years: seeded.year(),
    checkerName: name,
    checkerUnit: firstEnterprises.find(unit => unit.id === enterprise)!.name,
    checkerPhone: `1380008000${index + 1}`,
    creatorId: id,
    creatorName: name,
  })))

function registrationOf({ world }: Call, id: string) {
  return assessors(world).find(({ creatorId, years }) => creatorId === id && years === world.seeded.year())
}

function register(call: Call) {
  const { world, account, body } = call
  if (!account.authority)
    refuse('评估人信息由管理部门填报')
  demand(body, { checkerName: '姓名不能为空！', checkerUnit: '部门名称不能为空！', checkerPhone: '手机号码不能为空！' })
  if (!isMobileNumber(body.checkerPhone))
    refuse('请填写正确的手机号码！')
  const { checkerName, checkerUnit, checkerPhone } = body
  const registration = { years: world.seeded.year(), checkerName, checkerUnit, checkerPhone, creatorId: account.id, creatorName: account.name }
  const known = registrationOf(call, account.id)
  if (known)
    Object.assign(known, registration)
  else
    assessors(world).push(registration)
}

export const areaOfAccount = ({ world, account }: Call) => enterpriseOf(world, account.enterprise)!.area

export const assessorFamily: Family = (business) => {
  business.post('/tBasNationalStandardized/getCheckPeople', call => registrationOf(call, call.account.id))
  business.post('/tBasNationalStandardized/getStandPeopleInfo', call => registrationOf(call, call.body.createId))
  business.post('/tBasNationalStandardized/saveCheckPeople', register)
}
