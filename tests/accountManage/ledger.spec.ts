import type { Edition } from '../../src/records/editions'
import type { App } from '../app'
import dayjs from 'dayjs'
import { editions } from '../../server/editions'
import { expect, test } from '../app'

const at = (time: string) => `${dayjs().format('YYYY-MM-DD')}T${time}+08:00`

async function fillEntry(app: App, quantity: string, edition = 'belmar') {
  await app.screen.getByLabel('入库量').fill(quantity)
  await app.choose('贮存设施', '危险废物贮存库')
  if (edition === 'dunmar')
    await app.choose('贮存库位', 'A01')
  await app.screen.getByLabel('贮存部门经办人').fill('何仓')
  await app.choose('包装类型', '桶')
  await app.screen.getByLabel('包装个数').fill('2.5')
  await app.choose('生产设施名称', '液压冲压生产线')
  await app.screen.getByLabel('产生部门经办人').fill('张三')
  await expect(app.screen.getByLabel('运送部门经办人')).toHaveValue('罗运')
}

for (const edition of Object.keys(editions) as Edition[]) {
  test(`${edition}: a producer records tonnes and barrels, finds them in stock and disposes of the barrels`, async ({ app, page, server }) => {
    await page.clock.install({ time: at('12:00') })
    await app.signIn('producer', edition, 'productwaste')
    for (const [waste, quantity] of [['废矿物油', '0.35'], ['废液压油', '3']]) {
      await app.tap('添加入库台账')
      await app.screen.getByRole('heading', { name: waste, exact: true }).click()
      await fillEntry(app, quantity, edition)
      await app.tap('保存')
      await app.answer('保存成功')
      await app.waitForScreen('productwaste')
    }

    await page.clock.setSystemTime(at('14:00'))
    await app.tap('查询库存')
    await expect(app.screen.getByText('0.35吨').first()).toBeVisible()
    await app.tap(/查询条件/)
    await app.screen.getByLabel('废物俗称').fill('废液压油')
    await app.tap('查询')
    await app.screen.getByRole('checkbox', { name: /3桶/ }).click()
    await app.screen.getByRole('checkbox', { name: /8桶/ }).click()
    await app.tap('自处置出库')

    await app.screen.getByLabel('自行利用/处置时间').click()
    await app.screen.getByRole('button', { name: '13时' }).click()
    await app.tap('确定')
    await app.choose('自行利用处置设施', '废油离心再生装置')
    await expect(app.screen.getByLabel('自行利用/处置经办人')).toHaveValue('张三')
    await app.screen.getByLabel('运送部门经办人').fill('罗运')
    await app.screen.getByLabel('出库部门经办人').fill('何仓')
    await app.tap('完成出库')

    await expect(page.getByText('出库成功')).toBeVisible()
    await app.waitForScreen('toAccountSurplus')
    const [{ weight, wasteResult, outtime }] = server.requests('/accountInbound/saveAccountOutbound')
    expect([weight, wasteResult.length, outtime.slice(11, 13)]).toEqual([11, 2, '13'])
    await expect(app.screen.getByText(/库存量：0吨，0桶/)).toBeVisible()
    await app.tap(/查询条件：废液压油/)
    await app.screen.getByLabel('废物俗称').fill('')
    await app.tap('查询')
    await expect(app.screen.getByText(/库存量：.*，56桶/)).toBeVisible()
  })
}
