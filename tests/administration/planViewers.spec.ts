import type { App } from '../app'
import { expect, test } from '../app'

const tabs = ({ screen }: App) => screen.getByRole('tab')

async function openPlan(app: App, year: string) {
  await app.open('productManagePlanQuery', { type: 'cf' })
  await app.card(`${year}年管理计划`).first().getByRole('button', { name: '查看管理计划' }).click()
}

test('a plan from before 2023 opens with its four tabs and their details', async ({ phone }) => {
  const app = await phone('producer', 'morvek', 'productwaste')
  await openPlan(app, '2022')
  await app.waitForScreen('tBasMagPlanEnt')
  await expect(tabs(app)).toHaveCount(4)
  await expect(app.screen).toContainText('青岚省 / 甲城市 / 东湖区')
  await expect(app.screen).toContainText('机械零部件加工')

  await tabs(app).filter({ hasText: '转移情况' }).click()
  await expect(app.card('省内转移计划').first()).toContainText('已提交')
  await app.card('跨省转移计划').first().getByRole('button', { name: '详细信息' }).click()
  await expect(app.screen).toContainText('道路运输')
  await app.tap('返回')
  await tabs(app).filter({ hasText: '处置情况' }).click()
  await app.card('废油离心再生装置').getByRole('button', { name: '详细信息' }).click()
  await expect(app.screen).toContainText('2019-05-20')
  await app.tap('返回')
  await app.waitForScreen('tBasMagSelfmeasures')
  await app.tap('返回')
  await app.waitForScreen('productManagePlanQuery')
})

test('a plan from 2023 on shows where a waste arises, and production lines only under key supervision', async ({ phone, server }) => {
  const simple = await phone('county', 'falden', 'ManagePlanQuery')
  await simple.card('东湖顺达汽车维修有限公司').first().getByRole('button', { name: '查看管理计划' }).click()
  await expect(tabs(simple)).toHaveCount(4)

  const app = await phone('producer', 'falden', 'productwaste')
  await openPlan(app, '2023')
  await app.waitForScreen('tBasMagPlanEntNew')
  await expect(tabs(app)).toHaveCount(5)
  await tabs(app).filter({ hasText: '设施 工况' }).click()
  await app.card('数控加工中心').getByRole('button', { name: '查看' }).click()
  await app.waitForScreen('tBasequipmentInfo')
  await expect(app.card('产品信息')).toContainText('精密轴承座')
  await app.tap('返回')

  await tabs(app).filter({ hasText: '产生概况' }).click()
  await app.card('废酸洗液').getByRole('button', { name: '查看' }).click()
  await expect(app.card('产生信息')).toContainText('酸洗槽')
  await expect(app.card('内部利用/处置情况')).toContainText('处置')
  expect(server.requests('/tBasManageController/listRq')).toEqual([expect.objectContaining({ manageYear: 2023 })])
})

test('a summary shows which wastes balance, even if its figures arrive as text', async ({ phone, server }) => {
  const app = await phone('producer', 'R37', 'productwaste')
  await openPlan(app, '2023')
  const line = (...[lastStorageNum, productionNum, disposeNum, transferNum, storageNum]: (number | string)[]) =>
    ({ wasteName: '废矿物油', lastStorageNum, productionNum, disposeNum, transferNum, storageNum })
  server.replyOnce('/tManageEnterprise/getTManageSummaryInfoById/GL2023E1001', { code: 200, data: [
    line(0.1, 0.2, 0.3, 0, 0),
    line('10', '5', '12', '3', '0'),
    line('10', '5', '12', '3', '1'),
  ] })
  await tabs(app).filter({ hasText: '业务汇总' }).click()
  for (const [index, result] of ['平衡', '平衡', '不平衡'].entries())
    await expect(app.card(`废物汇总情况${index + 1}`).getByRole('img', { name: result, exact: true })).toBeVisible()
})
