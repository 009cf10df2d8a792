import { expect, test } from '../app'

const path = '/tuseDisposalInfo/pageNewEnterList/1/10'

test('a search starts with the user\'s own area, can be narrowed, and starts over the next time', async ({ phone, server }) => {
  const app = await phone('inspector2', 'R37', 'businessEstimateModel')
  const summary = app.screen.getByText('查询条件：')
  const icon = app.screen.getByRole('button', { name: '查询条件' }).locator('i')
  const area = app.screen.getByRole('textbox', { name: '行政区划' })
  await expect(area).toHaveValue('青岚省 / 甲城市')
  await area.click()
  await app.screen.getByRole('menuitemradio', { name: '东湖区' }).click()
  await app.choose('排查状态', '已排查')
  await app.tap('确定')
  await expect(app.screen.getByText('共有符合条件企业1家')).toBeVisible()
  await expect(summary).toHaveText('查询条件：东湖区、已排查')
  await expect(icon).toBeVisible()
  expect(server.requests(path).at(-1)).toEqual({ dwmc: '', areaCode: '660101', status: ['7'], createName: '', sfzd: 0 })

  await app.tap('叶湖已排查')
  await expect(app.screen.getByRole('link', { name: '13800080003' })).toHaveAttribute('href', 'tel:13800080003')
  await app.screen.getByRole('button', { name: '关闭' }).click()

  await app.tap('查询条件')
  await expect(area).toHaveValue('青岚省 / 甲城市')
  await app.screen.getByLabel('排查人姓名').fill('叶湖')
  await app.tap('重置条件')
  await app.tap('确定')
  await expect.poll(() => server.requests(path).at(-1)).toEqual({ dwmc: '', areaCode: '660100', status: ['5', '6', '7'], createName: '', sfzd: 0 })
  await expect(summary.or(icon)).toHaveCount(0)
})

test('a national inspector searches everywhere', async ({ phone, server }) => {
  const app = await phone('national', 'R37', 'businessEstimateModel')
  await app.tap('确定')
  await expect(app.screen.getByText('共有符合条件企业14家')).toBeVisible()
  expect(server.requests(path)[0].areaCode).toBe('')
})
