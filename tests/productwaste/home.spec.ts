import type { TileName } from '../../src/mobile/productwaste/tiles'
import type { Edition } from '../../src/records/editions'
import { tilesOf } from '../../src/mobile/productwaste/tiles'
import { parseScannedCode } from '../../src/records/scannedCodes'
import { expect, test } from '../app'

const homes: [Edition, string[], { shows: TileName[], hides: TileName[] }][] = [
  ['belmar', ['wxfwcsy'], { shows: ['添加入库台账', '查询库存', '立产立清转移'], hides: ['通知公告'] }],
  ['belmar', ['wxfwcsy', 'jydw'], { shows: ['查询库存', '立产立清转移'], hides: ['添加入库台账'] }],
  ['falden', ['wxfwcsy', 'ylfwcsy'], { shows: ['联单管理', '查询库存'], hides: ['添加入库台账', '联单填领'] }],
  ['R37', ['wxfwcsy'], { shows: ['离线台账'], hides: ['规范化考核'] }],
  ['R37', ['wxfwcsy', 'a-gfhkhqy'], { shows: ['规范化考核'], hides: [] }],
  ['ostrel', ['wxfwcsy'], { shows: ['立产立清转移'], hides: ['扫一扫', '立产立清台账'] }],
]

for (const [edition, roles, { shows, hides }] of homes) {
  test(`${edition}: the home of ${roles.join(' and ')} shows the right tiles, each of them once`, () => {
    const tiles = tilesOf(edition, roles)
    expect(tiles).toEqual(expect.arrayContaining(shows))
    expect(tiles.filter(tile => hides.includes(tile))).toEqual([])
    expect(new Set(tiles).size).toBe(tiles.length)
  })
}

test('a scanned JSON object is read even after a stray first character, and any other text is rejected', () => {
  for (const text of ['{"paperno":"1"}', '\uFEFF{"paperno":"1"}', 'x{"paperno":"1"}'])
    expect(parseScannedCode(text)).toEqual({ paperno: '1' })
  for (const text of ['', 'ewmwb', '{"ewmwb":', 'null', '17', null])
    expect(parseScannedCode(text)).toBeNull()
})

const labels = [
  { code: '{"ewmwb":"EWM10007"}', opens: 'wasteInfoFromScan', texts: ['废切削液', '甲城精密机械有限公司: 贮存入库1.1吨（危险废物贮存库）'] },
  { code: '{"ssewmwb":"SSEWMZL1001"}', opens: 'faciliityInfoFromScan', texts: ['废油离心再生装置', '利用', '废液压油'] },
]

for (const { code, opens, texts } of labels) {
  test(`a scanned label opens ${opens}, and "返回" leads back home`, async ({ app }) => {
    await app.signIn('producer', 'morvek', 'productwaste')
    await app.showCode(code)
    await app.tap('扫一扫')
    await app.waitForScreen(opens)
    for (const text of texts)
      await expect(app.screen.getByText(text).first()).toBeVisible()
    await app.tap('返回')
    await app.waitForScreen('productwaste')
  })
}

test('scanning an invalid code or an unknown label shows a message, and the home stays open', async ({ app, page }) => {
  await app.signIn('producer', 'belmar', 'productwaste')
  await app.showCode('https://example.com/?ewmwb=1')
  await app.tap('扫一扫')
  await app.answer('无效的二维码!')
  await app.showCode('{"ewmwb":"EWM0"}')
  await app.tap('扫一扫')
  await expect(page.getByText('没有找到该废物标签')).toBeVisible()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await app.waitForScreen('productwaste')
})

test('the home counts the manifests and the refused requests that need attention, and a tap opens them', async ({ app }) => {
  await app.signIn('producer', 'belmar', 'productwaste')
  await app.tap(/^3\s*待处理联单/)
  await app.waitForScreen('tranmanifest')
  await app.tap('返回')
  await app.tap(/^1\s*跨省转移被驳回/)
  await app.card('未通过').getByRole('button', { name: '详情' }).click()
  await expect(app.screen.locator('.facts').filter({ hasText: '未通过' }).first()).toContainText(/意见/)
})
