import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { Driver, Escort } from './transport'
import { isMobileNumber } from '../../../src/records/checks'
import { isExpired } from '../../../src/records/dates'
import { refuse } from '../../api'
import { newId } from '../../db'
import { accountNamed, addAccount, removeAccount, renameAccount, setPassword } from '../../people'
import { matches, ownRows, requireFields, visibleRows } from '../../rows'
import { driverPasswordPrefix } from '../../settings'
import { saveFile } from '../accounts/uploads'
import { isDrivenBy, manifests } from '../manifests/manifests'
import { examinedState, resubmit } from './examinations'
import { drivers, escorts } from './transport'
import { driverPapers, escortPapers } from './transportPapers'

/** One of the unit's own people, by the id in the path. */
function ownPerson<T extends { enterid: string }>(rows: (db: Database) => T[], key: keyof T & string, call: Call) {
  return ownRows(rows, call).find(row => row[key] === call.params.id) ?? refuse('没有找到该人员')
}

const remove = <T>(rows: T[], row: T) => void rows.splice(rows.indexOf(row), 1)

/** Takes the fields that a form may change. One that the form doesn't send becomes undefined. */
function pickFields<T>(body: Record<string, any>, fields: (keyof T & string)[]) {
  return Object.fromEntries(fields.map(field => [field, body[field]])) as Pick<T, typeof fields[number]>
}

/** Adds the state of the review. It is only shown: drivers and escorts can be dispatched without having passed it. */
const withState = <T extends { pkId: string }>(db: Database, row: T) => ({ ...row, approvalResult: examinedState(db, row.pkId) })

function checkPeriod(from: unknown, to: unknown) {
  if (String(from) >= String(to))
    refuse('有效期结束时间应大于开始时间')
}

const driverFields: (keyof Driver & string)[] = [
  'drivername',
  'drivertel',
  'driverfirsttime',
  'driverovertime',
  'licenseNumber',
  'dlicensetype',
  'upfileId',
  'dangerLicenseNumber',
  'dangerLicenseStart',
  'dangerLicenseEnd',
  'goodsLicenseStart',
  'goodsLicenseEnd',
  'goodsTran',
]

const requiredDriverFields = { drivername: '请填写司机姓名', licenseNumber: '请填写驾驶证号', dlicensetype: '请选择准驾车型', driverfirsttime: '请选择驾驶证有效期开始时间', driverovertime: '请选择驾驶证有效期结束时间' }

function checkDriver({ body }: Call) {
  requireFields(body, requiredDriverFields)
  checkPeriod(body.driverfirsttime, body.driverovertime)
  if (!isMobileNumber(String(body.drivertel)))
    refuse('请输入正确的手机号码')
}

const firstPassword = (phone: string) => `${driverPasswordPrefix}${phone}`

/** A new driver can be dispatched and can sign in at once. */
function addDriver(call: Call) {
  checkDriver(call)
  const { db, account, body } = call
  const { id } = addAccount(db, {
    account: body.drivertel,
    name: body.drivername,
    enterprise: account.enterprise,
    roles: ['sj'],
    description: '危险废物运输司机',
    password: firstPassword(body.drivertel),
  })
  drivers(db).unshift({
    ...pickFields<Driver>(body, driverFields) as Driver,
    pkId: newId(),
    driverid: newId(),
    driveruserid: id,
    enterid: account.enterprise,
    driverno: body.driverno,
    status: '1',
    dispatch: '1',
    authorization: '0',
    platenumber: '',
    escortid: '',
  })
}

/** Manifests refer to a driver by phone number, so they have to be updated too. */
function changeDriver(call: Call) {
  checkDriver(call)
  const { db, body } = call
  const driver = ownRows(drivers, call).find(({ driverid }) => driverid === body.driverid) ?? refuse('没有找到该司机')
  renameAccount(db, driver.driveruserid, body.drivertel)
  const drivenManifests = manifests(db).filter(manifest => isDrivenBy(manifest, driver))
  Object.assign(driver, pickFields<Driver>(body, driverFields))
  drivenManifests.forEach(manifest => Object.assign(manifest, { drivername: driver.drivername, drivertel: driver.drivertel }))
  resubmit(db, driver.pkId, call.account.name)
}

function deleteDriver(call: Call) {
  const { db } = call
  const driver = ownPerson(drivers, 'driverid', call)
  if (manifests(db).some(manifest => isDrivenBy(manifest, driver) && ['1', '2', '3'].includes(manifest.status)))
    refuse('该司机有未完成的运输任务，不能删除')
  remove(drivers(db), driver)
  removeAccount(db, driver.driveruserid)
}

function resetPassword(call: Call) {
  const driver = ownRows(drivers, call).find(({ driveruserid }) => driveruserid && driveruserid === call.body.upOrgUserId) ?? refuse('该司机没有登录账号')
  setPassword(call.db, driver.drivertel, firstPassword(driver.drivertel))
}

function setDriverState(call: Call) {
  const driver = ownPerson(drivers, 'pkId', call)
  const state = stateOf(call)
  if (state === '1' && isExpired(driver.driverovertime))
    refuse('司机驾驶证已到期')
  Object.assign(driver, { status: state, dispatch: state })
}

function setDriverAuthorization(call: Call) {
  const driver = ownPerson(drivers, 'pkId', call)
  if (driver.dispatch !== '1')
    refuse('司机已经停用，不允许修改')
  driver.authorization = stateOf(call)
}

const stateOf = ({ params }: Call) => params.state === '1' ? '1' : '0'

const escortFields: (keyof Escort & string)[] = ['escortname', 'escorttel', 'escortNumber', 'licenseTimeStart', 'licenseTime', 'upfile']

const requiredEscortFields = { escortname: '请填写押运员姓名', escorttel: '请填写押运员手机号码', escortNumber: '请填写从业资格证号', licenseTimeStart: '请选择资格证有效期开始时间', licenseTime: '请选择资格证有效期结束时间' }

function checkEscort({ body }: Call) {
  requireFields(body, requiredEscortFields)
  checkPeriod(body.licenseTimeStart, body.licenseTime)
}

function addEscort(call: Call) {
  checkEscort(call)
  const { db, account, body } = call
  escorts(db).unshift({
    ...pickFields<Escort>(body, escortFields) as Escort,
    pkId: newId(),
    enterid: account.enterprise,
    escortno: body.escortno,
    status: '1',
    enable: '1',
  })
}

function changeEscort(call: Call) {
  checkEscort(call)
  const escort = ownPerson(escorts, 'pkId', call)
  Object.assign(escort, pickFields<Escort>(call.body, escortFields))
  resubmit(call.db, escort.pkId, call.account.name)
}

function setEscortState(call: Call) {
  const escort = ownPerson(escorts, 'pkId', call)
  const state = stateOf(call)
  if (state === '1' && isExpired(escort.licenseTime))
    refuse('押运员资质证已过期')
  escort.enable = state
}

/** The drivers and escorts of a transport unit. */
export const crewRoutes: RouteGroup = (business) => {
  business.list('/tBasTranBind', call => visibleRows(drivers(call.db), call)
    .map(row => withState(call.db, row))
    .filter(row => matches(row, call.body, 'enterid', 'drivername', 'drivertel', 'dispatch', 'authorization', 'approvalResult'))
    .map(row => ({ ...row, ...driverPapers(call.db, row) })))
  business.put('/tBasTranBind/updateStatus/:id/:state', setDriverState)
  business.post('/tBasTranBind/updateAuthorization/:id/:state', setDriverAuthorization)
  business.post('/transportUnit/selectDriverByDriveridnumber', ({ db, body }) => {
    if (accountNamed(db, body.drivertel))
      refuse('该账号已存在', 101)
  })
  business.post('/transportUnit/drivers/save', addDriver)
  business.post('/transportUnit/drivers/update', changeDriver)
  business.get('/transportUnit/:id', call => visibleRows(drivers(call.db), call).find(({ driverid }) => driverid === call.params.id) ?? refuse('没有找到该人员'))
  business.delete('/transportUnit/:id', deleteDriver)
  business.post('/upOrgUser/resetPSWDiver', resetPassword)

  business.list('/tBasTranEscort', call => visibleRows(escorts(call.db), call)
    .map(row => withState(call.db, row))
    .filter(row => matches(row, call.body, 'enterid', 'escortname', 'escorttel', 'status', 'approvalResult'))
    .map(row => ({ ...row, ...escortPapers(call.db, row) })))
  business.post('/tBasTranEscort/saveNewEscort', addEscort)
  business.post('/tBasTranEscort/updateTBasTranEscortById/:id/:state', setEscortState)
  business.get('/tBasTranEscort/:id', call => ownPerson(escorts, 'pkId', call))
  business.put('/tBasTranEscort/:id', changeEscort)
  business.delete('/tBasTranEscort/:id', call => remove(escorts(call.db), ownPerson(escorts, 'pkId', call)))

  for (const path of ['/upFile/uploadDriverFile', '/upFile/uploadEscortFile'])
    business.post(path, ({ db, body }) => saveFile(db, body.file))
}
