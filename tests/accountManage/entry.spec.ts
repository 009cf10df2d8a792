import type { App } from '../app'
import { expect, test } from '../app'
import { complete, draft } from './draft'

const save = '/accountInbound/save'

function drafts(app: App) {
  return app.page.evaluate(() => new Promise<{ ctime: number }[]>((resolve) => {
    const openRequest = indexedDB.open('keyval-store')
    openRequest.onsuccess = () => {
      const readRequest = openRequest.result.transaction('keyval').objectStore('keyval').get('accountInList')
      readRequest.onsuccess = () => resolve(readRequest.result)
    }
  }))
}

test('a draft is deleted from the phone once its entry is saved, and the back key doesn\'t return to the form', async ({ app, page, server }) => {
  await app.signIn('producer', 'R37', 'productwaste')
  const [first, second, third] = [1, 2, 3].map(number => ({ ...draft, ctime: Date.now() + number }))
  await page.evaluate(storedDrafts => localStorage.setItem('accountInList', JSON.stringify(storedDrafts)), [first, second, third])
  await app.open('offlineAccountFindList')
  await expect(app.screen.locator('.card')).toHaveCount(3)
  await app.screen.getByRole('button', { name: '转为入库台账' }).nth(1).click()
  await app.tap('保存')
  await app.answer('请选择危险废物')
  await expect(app.screen.locator('.van-field:focus')).toContainText('废物俗称')
  await app.screen.getByLabel('废物俗称').click()
  await complete(app)

  server.replyOnce(save, { code: 500, message: '该废物已停用' })
  await app.tap('保存')
  await app.answer('该废物已停用')
  await app.waitForScreen('toAccoutAdd')
  expect(await drafts(app)).toHaveLength(3)

  await app.tap('保存')
  await app.answer('保存成功')
  await app.waitForScreen('productwaste')
  expect(server.requests(save)[1]).toMatchObject({ wastename: '废矿物油', inboundnum: '1.5', sourceData: '离线', datas: 'APP', tc: '0' })
  expect(await drafts(app)).toEqual([first, third])
  await page.goBack()
  await app.waitForScreen('login')
})

test('if waste is produced after its form was opened, the time of production also becomes the time of storage', async ({ app, server }) => {
  const createtime = draft.intime.replace('08:', '10:')
  await app.signIn('producer', 'R37', 'toWasteList', { item: { ...draft, createtime } })
  await complete(app)
  await app.tap('保存')
  await app.answer('保存成功')
  expect(server.requests(save)).toMatchObject([{ createtime, intime: createtime }])
})

test('a draft keeps its time of storage, so a later time of production is refused', async ({ app, server }) => {
  await app.signIn('producer', 'R37', 'toWasteList', { index: 0, item: { ...draft, createtime: draft.intime.replace('08:', '10:') } })
  await complete(app)
  await app.tap('保存')
  await app.answer('产生时间大于入库时间')
  expect(server.requests(save)).toEqual([])
})

// The server has wastes for this year and the last one.
const year = new Date().getFullYear()

for (const [wastePicker, field] of [['toWasteList', '产生时间'], ['toNewProductWaste', '产生时间'], ['toProductWaste', '利用/处置完成时间']]) {
  test(`${wastePicker}: an untouched form that was opened the day before switches to the current time`, async ({ app, page }) => {
    await page.clock.install({ time: new Date(`${year}-03-08T17:15:00`) })
    await app.signIn('producer', 'morvek', wastePicker)
    await app.screen.getByRole('heading', { name: '废矿物油' }).click()
    const time = app.screen.getByLabel(field)
    await expect(time).toHaveValue(new RegExp(`^${year}-03-08 17:15`))
    await page.clock.setSystemTime(new Date(`${year}-03-09T08:40:00`))
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
    await expect(time).toHaveValue(new RegExp(`^${year}-03-09 08:40`))
    // Nothing was typed, so the app doesn't ask about unsaved changes.
    await app.tap('返回')
    await expect(time).toBeHidden()
  })
}

test('opening the drafts from a half-filled entry asks about the unsaved data first', async ({ app }) => {
  await app.signIn('producer', 'R37', 'toWasteList')
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await app.screen.getByLabel('入库量').fill('0.8')
  await app.tap('离线台账')
  await app.answer('尚未保存', '取消')
  await app.waitForScreen('toAccoutAdd')
})

test('a draft takes over the waste chosen for a new entry only if it names the same one', async ({ app, page }) => {
  await app.signIn('producer', 'R37', 'toWasteList')
  const stored = ['废油漆桶', '废矿物油'].map((wastename, index) => ({ ...draft, wastename, ctime: Date.now() + index }))
  await page.evaluate(drafts => localStorage.setItem('accountInList', JSON.stringify(drafts)), stored)
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await app.tap('离线台账')
  for (const [waste, code] of [['废油漆桶', ''], ['废矿物油', '900-249-08']]) {
    await app.card(waste).getByRole('button', { name: '转为入库台账' }).click()
    await expect(app.screen.getByLabel('废物俗称')).toHaveValue(waste)
    await expect(app.screen.getByLabel('废物代码')).toHaveValue(code)
    await app.screen.getByText('返回', { exact: true }).click()
  }
})

test('choosing another waste keeps what was typed, and clears the facilities that don\'t take it', async ({ app }) => {
  await app.signIn('producer', 'dunmar', 'toWasteList')
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await app.screen.getByLabel('入库量').fill('0.8')
  await app.choose('贮存设施', '废油储罐')
  await app.choose('贮存库位', '1号罐')
  await app.choose('生产设施名称', '液压冲压生产线')

  await app.screen.getByLabel('废物俗称').click()
  await app.screen.getByRole('heading', { name: '废活性炭' }).click()
  await expect(app.screen.getByLabel('生产设施名称')).toHaveValue('喷漆房')
  await expect(app.screen.getByLabel('产生部门经办人')).toHaveValue('张三')
  await expect(app.screen.getByLabel('入库量')).toHaveValue('0.8')
  for (const field of ['贮存设施', '设施类型', '贮存库位'])
    await expect(app.screen.getByLabel(field)).toHaveValue('')
})

test('the only facility of a waste is cleared when another waste with several facilities is chosen', async ({ app, server }) => {
  await app.signIn('producer', 'morvek', 'toWasteList')
  await app.screen.getByRole('heading', { name: '废活性炭' }).click()
  const facility = app.screen.getByLabel('生产设施名称')
  await expect(facility).toHaveValue('喷漆房')
  await app.screen.getByLabel('废物俗称').click()
  await app.screen.getByRole('heading', { name: '废油漆桶' }).click()
  await expect.poll(() => server.requests('/tManageProduction/getFacilityInfo').length).toBe(2)
  await expect(facility).toHaveValue('')
})

test('typed handlers stay when another waste is chosen, and the back key restores the form as it was', async ({ app, page }) => {
  await app.signIn('producer', 'belmar', 'toWasteList')
  const field = (name: string) => app.screen.getByLabel(name)
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await field('运送部门经办人').fill('钱进')
  await app.choose('生产设施名称', '液压冲压生产线')
  await field('产生部门经办人').fill('李四')
  await field('废物俗称').click()
  await app.screen.getByRole('heading', { name: '废活性炭' }).click()
  await expect(field('生产设施名称')).toHaveValue('喷漆房')
  await expect(field('产生部门经办人')).toHaveValue('李四')
  await expect(field('运送部门经办人')).toHaveValue('钱进')

  await page.goBack()
  await app.answer('尚未保存')
  await app.waitForScreen('toWasteList')
  await page.goBack()
  await expect(field('废物俗称')).toHaveValue('废矿物油')
  await expect(field('生产设施名称')).toHaveValue(/液压冲压生产线/)
  await expect(field('运送部门经办人')).toHaveValue('钱进')
})

test('the back button leads home from the waste picker, too, and the back key doesn\'t return to the form', async ({ app, page }) => {
  await app.signIn('producer', 'belmar', 'productwaste')
  await app.tap('添加入库台账')
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await app.screen.getByLabel('废物俗称').click()
  await app.waitForScreen('toWasteList')
  await app.tap('返回')
  await app.waitForScreen('productwaste')
  await page.goBack()
  await app.waitForScreen('login')
})

test('a handler\'s name that loads late doesn\'t replace typed text or get in the way of typing', async ({ app, server }) => {
  let sendReply = server.holdReply('/accountInbound/getTransporter')
  await app.signIn('producer', 'belmar', 'toAccoutAdd')
  const handler = app.screen.getByLabel('运送部门经办人')
  await handler.fill('钱进')
  await app.receive('/getTransporter', sendReply)
  await expect(handler).toHaveValue('钱进')

  sendReply = server.holdReply('/accountInbound/getTransporter')
  server.replyOnce('/accountInbound/getOuter', { code: 200, data: '' })
  await app.open('productwaste')
  await app.tap(/待处理联单/)
  await app.screen.getByRole('button', { name: '转移出库' }).first().click()
  await app.screen.getByLabel('出库部门经办人').click()
  await app.receive('/getTransporter', sendReply)
  await handler.click()
  // The user leaves the field to look up the name in another app.
  await handler.dispatchEvent('focusout')
  await app.page.keyboard.insertText('李快')
  await expect(handler).toHaveValue('李快')
})

test('a handler\'s name that loads while its field has the focus is filled in when the user saves', async ({ app, server }) => {
  const sendReply = server.holdReply('/accountInbound/getTransporter')
  await app.signIn('producer', 'R37', 'toWasteList', { item: draft })
  await complete(app)
  await app.screen.getByLabel('运送部门经办人').click()
  await app.receive('/getTransporter', sendReply)
  await app.tap('保存')
  await app.answer('保存成功')
})

test('a handler\'s name is filled in at once while another field has the focus', async ({ app, server }) => {
  const sendReply = server.holdReply('/accountInbound/getTransporter')
  await app.signIn('producer', 'belmar', 'toAccoutAdd')
  await app.screen.getByLabel('容器/包装编码').click()
  await app.receive('/getTransporter', sendReply)
  await expect(app.screen.getByLabel('运送部门经办人')).toHaveValue('罗运')
})

test('a gauge photo that is refused leaves the previous one, and a failed upload can be retried', async ({ app, server }) => {
  const path = '/upFile/uploadWaterMeasureFile'
  const photo = { name: '液位计.png', mimeType: 'image/png', buffer: await app.page.screenshot() }
  await app.signIn('producer', 'dunmar', 'toWasteList')
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await app.choose('贮存设施', '废油储罐')

  await app.screen.getByLabel('液位计照片').setInputFiles(photo)
  const picture = app.screen.getByRole('img', { name: '液位计照片' })
  await expect(picture).toBeVisible()
  await expect(app.page.locator('.layer')).toHaveCount(0)
  const first = await picture.getAttribute('src')
  server.replyOnce(path, { code: 500, message: '文件过大' })
  await app.screen.getByLabel('液位计照片').setInputFiles(photo)
  await expect(app.page.getByText('文件过大')).toBeVisible()
  await expect(picture).toHaveAttribute('src', first!)

  // A photo just taken exists nowhere else, so a failed upload can be retried.
  server.replyOnce(path, { status: 503 })
  await app.screen.getByLabel('液位计照片').setInputFiles(photo)
  await app.answer('上传失败，请检查网络后重试', '重试')
  await expect(app.page.locator('.layer')).toHaveCount(0)
  await expect(picture).not.toHaveAttribute('src', first!)
})
