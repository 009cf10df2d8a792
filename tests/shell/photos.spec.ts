import { Buffer } from 'node:buffer'
import { expect, test } from '../app'

test('a photo is scaled down and compressed before it is uploaded', async ({ app, page, server }) => {
  await app.signIn('producer', 'dunmar', 'toWasteList')
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await app.choose('贮存设施', '废油储罐')
  const photo = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 3000, height: 4000 })
    const context = canvas.getContext('2d')!
    for (let y = 0; y < 4000; y += 8)
      context.fillRect(0, y, 3000 * Math.random(), 4)
    return canvas.toDataURL('image/jpeg', 1).split(',')[1]
  })
  const original = Buffer.from(photo, 'base64')
  await app.screen.getByLabel('液位计照片').setInputFiles({ name: '液位计.jpeg', mimeType: 'image/jpeg', buffer: original })

  const path = '/upFile/uploadWaterMeasureFile'
  await expect.poll(() => server.requests(path)).toHaveLength(1)
  const file: File = server.requests(path)[0].file
  expect(file).toMatchObject({ name: '液位计.jpg', type: 'image/jpeg' })
  expect(file.size).toBeLessThan(original.length / 3)
  const sides = await page.evaluate(async (bytes) => {
    const { width, height } = await createImageBitmap(new Blob([new Uint8Array(bytes)]))
    return [width, height]
  }, [...new Uint8Array(await file.arrayBuffer())])
  expect(sides).toEqual([1440, 1920])
})

test('a photo upload that hangs can be cancelled, and a late reply to it is ignored', async ({ app, page, server }) => {
  const path = '/upFile/uploadWaterMeasureFile'
  const photo = { name: '液位计.png', mimeType: 'image/png', buffer: await page.screenshot() }
  await app.signIn('producer', 'dunmar', 'toWasteList')
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await app.choose('贮存设施', '废油储罐')
  for (const late of [{ code: 500, message: '文件过大' }, { code: 100 }, {}]) {
    const sendReply = server.holdReply(path, late)
    await app.screen.getByLabel('液位计照片').setInputFiles(photo)
    await expect.poll(() => server.requests(path).length).toBeGreaterThan(0)
    await page.getByRole('status').getByRole('button', { name: '取消' }).click()
    await app.answer('上传失败，请检查网络后重试', '取消')
    await app.receive(path, sendReply)
    await expect(page.locator('.layer')).toHaveCount(0)
    await expect(app.screen.getByRole('img', { name: '液位计照片' })).toHaveCount(0)
  }
})

test('the user chooses whether a photo comes from the camera or the album', async ({ app, page }) => {
  await app.signIn('producer', 'dunmar', 'toWasteList')
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await app.choose('贮存设施', '废油储罐')
  const field = app.screen.getByLabel('液位计照片')
  for (const [source, capture] of [['拍照', ''], ['图库上传', null]] as const) {
    const chooser = page.waitForEvent('filechooser')
    await field.click()
    await app.answer('请选择上传类型', source)
    await chooser
    expect(await field.getAttribute('capture')).toBe(capture)
  }
})

test('a photo is loaded from the app\'s own server, even if its record names another one', async ({ app, page }) => {
  const photos = ['https://elsewhere.example/1.png', '/\\elsewhere.example/2.png'].map(filePath => ({ filePath }))
  const hosts = () => app.screen.getByRole('img', { name: /片/ }).evaluateAll((images: HTMLImageElement[]) => images.map(({ src }) => new URL(src).hostname))
  await page.route('**/getProblemImgList/*', route => route.fulfill({ json: { code: 200, data: photos } }))
  await app.signIn('assessed', 'R37', 'enterpriseIndex')
  await app.tap(/甲城食品包装有限公司/)
  await app.tap(/近一年没有/)
  await expect.poll(hosts).toEqual(['localhost', 'localhost'])
  await app.open('transAddPeople', { data: { file: photos } })
  await expect.poll(hosts).toEqual(['localhost'])
})
