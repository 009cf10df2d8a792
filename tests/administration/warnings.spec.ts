import dayjs from 'dayjs'
import { countOf, kinds } from '../../src/mobile/administration/warningManage/kinds'
import { datePattern, getDate, today } from '../../src/records/dates'
import { expect, test } from '../app'
import { system } from '../server/system'

test('the count of each kind of warning matches the list as it is first opened, for every authority', async () => {
  const { as } = system('morvek')
  for (const account of ['sheng', 'shi', 'qu2', 'waisheng']) {
    const { data: counts } = await as(account)('web/tBasWarnmanagement/querywarningnum')
    for (const kind of kinds) {
      const params = { warningtype: kind.code, state: kind.hasNoExplanation ? '0' : '1', sjcStart: getDate(), sjcEnd: today() }
      const { data } = await as(account)('web/tBasWarnmanagement/base/1/5', params)
      expect(countOf(counts, kind, '1') + countOf(counts, kind, '2'), `${account}: ${kind.name}`).toBe(data.recordCount)
    }
  }
})

test('a closed filter names the chosen industry, and clearing the filter resets it', async ({ app, server }) => {
  await app.signIn('county', 'morvek', 'storageTimeWarn')
  await app.tap(/查询条件/)
  await app.choose('行业分类', '制造业')
  await app.tap('查询')
  await expect(app.screen.getByText(/查询条件：.*制造业/)).toBeVisible()
  await app.tap('清除条件')
  const requestedIndustries = () => server.requests('/tBasWarnmanagement/base/1/5').map(({ hyfl1 }) => hyfl1)
  await expect.poll(requestedIndustries).toEqual(['', 'C', ''])
})

test('a handled warning leaves the list and the counter, and can be looked up with its decision', async ({ app, server }) => {
  await app.signIn('county', 'morvek', 'department')
  const tile = app.screen.getByRole('button', { name: '预警管理' })
  await expect(tile).toHaveText(/^\d+/)
  const count = Number.parseInt((await tile.textContent())!)
  await tile.click()
  await app.screen.getByRole('button', { name: '产废单位贮存时长预警' }).click()
  await app.waitForScreen('storageTimeWarn')
  const cards = app.screen.locator('.card')
  await expect(cards).not.toHaveCount(0)
  const rows = await cards.count()
  expect(server.requests('/tBasWarnmanagement/base/1/5')).toMatchObject([{ areaCode: '660000', warningtype: '11', state: '1' }])

  await app.screen.getByRole('button', { name: '处理', exact: true }).first().click()
  await expect(app.screen.getByRole('link', { name: '预警情况说明.pdf' })).toBeVisible()
  await app.screen.getByLabel('处理意见').fill('  ')
  await app.tap('保存')
  await app.answer('请输入处理意见！')
  await app.screen.getByLabel('处理意见').fill('本月内转移 ')
  await app.screen.getByRole('radio', { name: '自定义' }).click()
  await app.tap('保存')
  await app.answer('请选择有效的自定义期限，不能为空且大于当天日期！')
  const lastDay = app.screen.getByRole('textbox', { name: '自定义期限' })
  await lastDay.click()
  await app.tap('确定')
  await expect(lastDay).toHaveValue(dayjs().add(1, 'day').format(datePattern))
  await app.screen.getByRole('radio', { name: '三个月' }).click()
  await app.tap('保存')
  await app.waitForScreen('storageTimeWarn')
  expect(server.requests('/tBasWarnmanagement/savedealDialog')).toMatchObject([{ deal: '本月内转移', endDateRadio: '3', endDate: '', state: 1 }])
  await expect(cards).toHaveCount(rows - 1)

  await app.tap(/查询条件/)
  await app.choose('预警状态', '已处理')
  await app.tap('查询')
  await app.screen.locator('.card', { hasText: dayjs().format(datePattern) }).getByRole('button', { name: '查看' }).first().click()
  await expect(app.screen.getByText('本月内转移')).toBeVisible()
  await app.open('department')
  await expect(tile).toHaveText(new RegExp(`^${count - 1}\\s`))
})

test('on the last day of a year, a warning can be closed until the next day', async ({ app, page }) => {
  await page.clock.install({ time: new Date('2026-12-31T16:00:00') })
  await app.signIn('county', 'morvek', 'warningDeal', { data: { id: 'W1', state: '1' }, type: '11' })
  await app.screen.getByRole('radio', { name: '自定义' }).click()
  const lastDay = app.screen.getByRole('textbox', { name: '自定义期限' })
  await lastDay.click()
  await app.tap('确定')
  await expect(lastDay).toHaveValue('2027-01-01')
})
