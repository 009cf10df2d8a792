import type { AvailableMedicalEntry } from '../../src/mobile/medicalManage/picks'
import type { App, Server } from '../app'
import { medicalLedger } from '../../server/routes/ledgers/medicalLedger'
import { manifests } from '../../server/routes/manifests/manifests'
import { isFillable, problemOf } from '../../src/mobile/medicalManage/fillIn'
import { fillInProblem } from '../../src/mobile/medicalManage/picks'
import { today } from '../../src/records/dates'
import { expect, test } from '../app'

test('a manifest can be filled in from a plan that has begun and isn\'t used up', () => {
  const planBeginTime = `${today()} 23:59:59`
  const cases = [
    [{ surplus: '0', planBeginTime }, false],
    [{ surplus: '', planBeginTime }, false],
    [{ surplus: null, planBeginTime }, true],
    [{ surplus: 0.5, planBeginTime }, true],
    [{ surplus: 0.5, planBeginTime: '2999-01-01 00:00:00' }, false],
  ] as const
  expect(cases.map(([plan]) => isFillable(plan))).toEqual(cases.map(([, expected]) => expected))
})

test('quantities taken from ledger entries are checked against the plan and each entry\'s stock', () => {
  const entry = (outNum: string, surplus = '0.4', unit = '3') => ({ outNum, surplus, unit }) as AvailableMedicalEntry
  const cases: [entries: AvailableMedicalEntry[], planned: number, problem?: string][] = [
    [[entry('0.3'), entry('0.2')], 0.5],
    [[entry('0.3'), entry('0.2')], 0.4, '出库量大于转移计划量'],
    [[entry('0.5'), entry('0.2')], 1, '出库量大于台账库存量'],
    [[entry('0.3'), entry('')], 0.1, '请输入正确的出库量'],
    [[entry('0.5', '4', '2')], 1, '请输入正确的出库量'],
    [[], 1, '请选择要出库的废物'],
  ]
  expect(cases.map(([entries, surplusNumber]) => fillInProblem(entries, { surplusNumber }))).toEqual(cases.map(([,, problem]) => problem))
})

test('a waste is checked field by field', () => {
  const line = { wastename: '感染性废物', wastecode: '841-001-01', outnum: 0.5, dangerouschar: 'In', physical: 'S', containertype: '3', packagenumber: '2', unit: '3' }
  const cases: [change: Partial<typeof line>, problem?: string][] = [
    [{}],
    [{ outnum: 0, physical: '' }, '请填写出库量'],
    [{ dangerouschar: '', physical: '' }, '请选择危险特性'],
    [{ physical: '', containertype: '' }, '请选择物理性状'],
    [{ containertype: '', packagenumber: '' }, '请选择包装类型'],
    [{ packagenumber: '', unit: '2' }, '请填写包装数量'],
    [{ packagenumber: '1.5', unit: '2' }, '请输入正确的出库量'],
    [{ packagenumber: '1.5' }, '请输入正确的包装数量'],
  ]
  expect(cases.map(([change]) => problemOf({ ...line, ...change }))).toEqual(cases.map(([, problem]) => problem))
})

const stock = (server: Server) => ['13001', '13003'].map(key => medicalLedger(server.db('belmar')).find(({ id }) => id === key)!.surplus)

const choiceOf = (app: App, text: string) => app.screen.locator('.selectable-card').filter({ hasText: text })

test('selected waste is kept between the steps, and is deducted from the stock when the manifest is filed', async ({ app, server }) => {
  await app.signIn('hospital', 'belmar', 'toMedicalPlan')
  await app.screen.getByRole('button', { name: '联单填领' }).click()
  await app.tap('下一步')
  await app.tap('下一步')
  await app.answer('请选择运输单位')
  await app.screen.getByRole('checkbox').filter({ hasText: '乙港安达' }).click()
  await app.tap('下一步')
  await app.tap('保存')
  await app.answer('请选中出库废物!')
  await app.screen.getByRole('checkbox').filter({ hasText: '感染性废物' }).click()
  await app.tap('上一步')
  await expect(app.screen.getByRole('checkbox', { checked: true })).toContainText('乙港安达')
  await app.tap('下一步')
  await app.tap('添加')
  await app.tap('确定')
  await app.answer('请选择要出库的废物')
  await expect(app.screen.getByLabel('出库量').first()).not.toBeFocused()
  await expect(app.screen.getByRole('checkbox', { checked: true })).toHaveCount(0)
  await choiceOf(app, '0.052吨').getByLabel('出库量').fill('0.06')
  await app.tap('确定')
  await app.answer('出库量大于台账库存量')
  await choiceOf(app, '0.052吨').getByLabel('出库量').fill('0.04')
  await app.screen.getByRole('checkbox').filter({ hasText: '0.034吨' }).click()
  await app.tap('确定')
  await expect(app.screen.getByLabel('出库量')).toHaveValue('0.074吨')
  await app.screen.getByLabel('包装数量').fill('2')

  await app.tap('添加')
  await expect(choiceOf(app, '0.052吨').getByLabel('出库量')).toHaveValue('0.04')
  await expect(app.screen.getByRole('checkbox', { checked: true })).toHaveCount(2)
  await app.screen.getByRole('button', { name: '返回' }).click()

  await app.tap('保存')
  await app.answer('请选择包装类型')
  await app.choose('包装类型', '编织袋')
  await app.tap('保存')
  await app.answer('联单提交成功！')
  await app.waitForScreen('toMedicalPlan')
  expect(manifests(server.db('belmar'))[0]).toMatchObject({
    dataSource: '6',
    status: '0',
    yunitname: '乙港安达危险品运输有限公司',
    wasteList: [{ planwasteid: 'PW40011', outnum: '0.074', packagenumber: '2', wasteChildren: [{ accountId: '13001', outNumber: '0.04' }, { accountId: '13003', outNumber: 0.034 }] }],
  })
  expect(stock(server)).toEqual(['0.012', '0'])
})

test('a user without a plan for medical waste is told so and sent back to the home', async ({ app, server }) => {
  server.replyOnce('/tManageTranplan/tranPlan/1/5', { code: 200, data: { result: [], recordCount: 0 } })
  await app.signIn('medical', 'ostrel', 'toMedicalIndex')
  await app.tap('联单填领')
  await expect(app.page.getByText('未查询到医废转移计划').last()).toBeVisible()
  await app.waitForScreen('toMedicalIndex')
})

test('the user is asked before losing selected ledger entries, even if nothing was typed', async ({ app }) => {
  await app.signIn('hospital', 'belmar', 'toMedicalPlan')
  await app.screen.getByRole('button', { name: '联单填领' }).click()
  await app.tap('下一步')
  await app.screen.getByRole('checkbox').filter({ hasText: '乙港安达' }).click()
  await app.tap('下一步')
  await app.screen.getByRole('checkbox').filter({ hasText: '感染性废物' }).click()
  await app.tap('添加')
  await app.waitForScreen('medicalAccountList')
  await app.screen.getByRole('checkbox').first().click()
  await app.screen.getByRole('button', { name: '返回' }).click()
  await app.answer('填写的内容尚未保存', '取消')
  await app.tap('确定')
  await expect(app.screen.getByLabel('出库量')).toHaveValue('0.052吨')
})
