import type { Inspector } from '../../../src/ui/assessment/assessors'
import type { Call, RouteGroup } from '../../api'
import { isMobileNumber } from '../../../src/records/checks'
import { refuse } from '../../api'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { demoAccounts, seedEnterprises } from '../../peopleSeed'
import { requireFields } from '../../rows'

const unregisteredAccount = 'gfhqu2'

/** The people who are registered as assessors of an authority this year. */
export const assessors = table(({ seededAt }): Inspector[] => demoAccounts
  .filter(({ account, authority }) => authority && account.startsWith('gfh') && account !== unregisteredAccount)
  .map(({ id, name, enterprise }, index) => ({
    years: seededAt.year(),
    checkerName: name,
    checkerUnit: seedEnterprises.find(unit => unit.id === enterprise)!.name,
    checkerPhone: `1380008000${index + 1}`,
    creatorId: id,
    creatorName: name,
  })))

function registrationOf({ db }: Call, id: string) {
  return assessors(db).find(({ creatorId, years }) => creatorId === id && years === db.seededAt.year())
}

function register(call: Call) {
  const { db, account, body } = call
  if (!account.authority)
    refuse('评估人信息由管理部门填报')
  requireFields(body, { checkerName: '姓名不能为空！', checkerUnit: '部门名称不能为空！', checkerPhone: '手机号码不能为空！' })
  if (!isMobileNumber(body.checkerPhone))
    refuse('请填写正确的手机号码！')
  const { checkerName, checkerUnit, checkerPhone } = body
  const registration = { years: db.seededAt.year(), checkerName, checkerUnit, checkerPhone, creatorId: account.id, creatorName: account.name }
  const existing = registrationOf(call, account.id)
  if (existing)
    Object.assign(existing, registration)
  else
    assessors(db).push(registration)
}

export const areaOfAccount = ({ db, account }: Call) => enterpriseOf(db, account.enterprise)!.area

export const assessorRoutes: RouteGroup = (business) => {
  business.post('/tBasNationalStandardized/getCheckPeople', call => registrationOf(call, call.account.id))
  business.post('/tBasNationalStandardized/getStandPeopleInfo', call => registrationOf(call, call.body.createId))
  business.post('/tBasNationalStandardized/saveCheckPeople', register)
}
