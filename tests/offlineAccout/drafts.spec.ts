import type { App } from '../app'
import { expect, test } from '../app'

const hour = 3600_000

async function write(app: App, waste: string) {
  const texts = { 废物俗称: waste, 入库量: '1.5', 接收人: '何仓', 负责人: '张三', 包装数量: '2', 录入人: '周敏', 经办人: '李四' }
  for (const [field, text] of Object.entries(texts))
    await app.screen.getByLabel(field).fill(text)
  await app.choose('包装类型', '桶')
  await app.tap('保存')
  await app.answer('离线保存成功')
  await app.isAt('offlineAccountList')
}

const wastes = (app: App) => app.screen.locator('.card h2')
const cardOf = (app: App, waste: string) => app.screen.locator('.card').filter({ hasText: waste })

test('a draft is written without a network and before signing in, and becomes an entry in the office', async ({ app, context, server }) => {
  await app.start('R37')
  await app.tap('离线台帐')
  await app.isAt('offlineAccout')
  await context.route(/\/R37\/(?:web|app)\//, route => route.abort())
  await app.tap('保存')
  await app.answer('请填写危险废物')
  await expect(app.screen.getByLabel('废物俗称')).toBeFocused()
  await write(app, '废机油')
  await app.tap('返回')
  await write(app, '废油漆桶')
  await expect(wastes(app)).toHaveText(['废机油', '废油漆桶'])
  await context.unroute(/\/R37\/(?:web|app)\//)

  await app.signIn('producer', 'R37', 'productwaste')
  await app.tap('离线台账')
  await cardOf(app, '废机油').getByRole('button', { name: '转为入库台账' }).click()
  await app.screen.getByLabel('废物俗称').click()
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await expect(app.screen.getByLabel('入库量')).toHaveValue('1.5')
  await app.choose('贮存设施', '危险废物贮存库')
  await app.choose('生产设施名称', '数控加工中心')
  await app.tap('保存')
  await app.answer('保存成功')
  expect(server.requests('/accountInbound/save')).toEqual([expect.objectContaining({ wastename: '废矿物油', sourceData: '离线', leader: '张三', lrr: '周敏' })])
  await app.tap('离线台账')
  await expect(wastes(app)).toHaveText(['废油漆桶'])
})

test('a draft lives for 24 hours after its last save, and one that expires while it is edited is added again', async ({ app, page }) => {
  const start = new Date('2026-03-05T10:00:00').getTime()
  const later = (hours: number) => page.clock.setSystemTime(start + hours * hour)
  await later(0)
  await app.start('R37')
  await app.open('offlineAccout')
  await write(app, '废机油')
  await later(1)
  await app.tap('返回')
  await write(app, '废油漆桶')
  await later(2)
  await app.tap('返回')
  await write(app, '废活性炭')

  await later(23)
  await cardOf(app, '废油漆桶').getByRole('button', { name: '编辑' }).click()
  await later(24.5)
  await app.screen.getByLabel('入库量').fill('2')
  await app.tap('保存')
  await app.answer('离线保存成功')
  await expect(wastes(app)).toHaveText(['废油漆桶', '废活性炭'])

  await cardOf(app, '废活性炭').getByRole('button', { name: '编辑' }).click()
  await later(27)
  await app.screen.getByLabel('入库量').fill('3')
  await app.tap('保存')
  await app.answer('离线保存成功')
  await expect(wastes(app)).toHaveText(['废油漆桶', '废活性炭'])
  await cardOf(app, '废油漆桶').getByRole('button', { name: '删除' }).click()
  await app.answer('离线删除成功')
  await expect(wastes(app)).toHaveText(['废活性炭'])
  await later(52)
  await page.reload()
  await app.open('offlineAccountList')
  await expect(app.screen.getByText('没有离线台账')).toBeVisible()
})

test('drafts are searched on the phone; those of an earlier version are found', async ({ app, page }) => {
  await app.signIn('producer', 'R37', 'productwaste')
  const draft = (wastename: string, inboundnum: string, intime: string, ctime: number) => ({ wastename, inboundnum, intime, ctime })
  const now = Date.now()
  const kept = [draft('废机油', '1', '2026-03-05 08:00:00', now), draft('废油漆桶', '1.0', '2026-03-05 09:00:00', now + 1)]
  await page.evaluate(kept => localStorage.setItem('accountInList', JSON.stringify(kept)), kept)
  await app.tap('离线台账')
  await expect(wastes(app)).toHaveText(['废机油', '废油漆桶'])
  await app.tap('查询条件')
  await app.screen.getByLabel('入库量').fill('1.0')
  await app.tap('查询')
  await expect(wastes(app)).toHaveText(['废油漆桶'])
})
