import { readFile } from 'node:fs/promises'
import { scopeOf } from '../../src/mobile/knowledge/scope'
import { expect, test } from '../app'

test('a notice is found by its category, and its attachment downloaded', async ({ app, page, server }) => {
  await app.signIn('producer', 'R37', 'productwaste')
  await app.tap('通知公告')
  await expect(app.screen.getByRole('heading', { name: '管理计划备案的通知' })).toBeVisible()
  const download = page.waitForEvent('download')
  await app.screen.getByRole('link', { name: '备案信息表.csv' }).click()
  expect(await readFile(await (await download).path(), 'utf8')).toContain('备案信息表')

  await app.tap(/公告查询/)
  await app.choose('类别', '公告')
  await app.tap('查询')
  await expect(app.screen.locator('.card h2')).toHaveText(['全省危险废物规范化环境管理评估结果公告'])
  expect(server.requests('/tBasNotice/1/5').at(-1)).toMatchObject({ province: '660000', title: '', content: '', type: '2' })
  await app.tap('返回')
  await app.waitForScreen('productwaste')
})

test('the knowledge base shows the items for the user\'s roles, even if an attachment fails to load', async ({ app, server }) => {
  server.replyOnce('/tManageUpload/fileList', { code: 500, message: '附件服务异常' })
  await app.signIn('operator', 'morvek', 'disposalunit')
  await app.tap('知识库')
  await expect(app.screen.getByText('经营单位接收危险废物的要求')).toBeVisible()
  await expect(app.screen.getByText('司机手机端操作手册')).toHaveCount(0)
  await expect(app.screen.getByRole('link', { name: '入厂检测项目.csv' })).toBeVisible()
  // If the attachments can't be loaded, the items are shown without an error.
  await expect(app.page.getByRole('alertdialog')).toHaveCount(0)

  const regulator = 'ff808081762b9f38017682fb2b800030'
  expect([['wxfwcsy', 'jydw'], ['wxfwcsy', regulator], [`x${regulator}`]].map(scopeOf)).toEqual(['wxfwcsy,jydw', '', `x${regulator}`])
})
