import type { Edition } from '../../../src/records/editions'
import type { App } from '../../app'
import { clearings } from '../../../server/routes/ledgers/clearings'
import { manifests } from '../../../server/routes/manifests/manifests'
import { planNumber } from '../../../server/routes/plans/plans'
import { expect, test } from '../../app'
import { system } from '../../server/system'

/** Opens a picker and taps the records of these quantities: chosen ones are deselected. */
async function pick(app: App, ...quantities: string[]) {
  await app.tap(/^(添加|选择)$/)
  for (const quantity of quantities)
    await app.screen.getByRole('checkbox').filter({ hasText: quantity }).click()
  await app.tap('选择完毕')
}

async function record(app: App, waste: string, quantity: string) {
  await app.tap('添加立产立清台账')
  await app.waitForScreen('toNewProductWaste')
  await app.screen.getByRole('heading', { name: waste, exact: true }).click()
  await app.screen.getByLabel('产生量').fill(quantity)
  await app.choose('生产设施名称', '喷漆房')
  await app.screen.getByLabel('产生部门经办人').fill('张三')
  await app.choose('容器/包装类型', '圆桶')
  await app.screen.getByLabel('容器/包装数量').fill('1')
  await app.tap('保存')
  await app.waitForScreen('toProductCleaAccount')
  await expect(app.card(`${quantity}吨`)).toContainText(waste)
}

test('a producer records and self-disposes of waste that is cleared as it arises, and typed values survive the picker', async ({ app, page, server }) => {
  await app.signIn('producer', 'morvek', 'productwaste')
  await app.tap('立产立清台账')
  await record(app, '废活性炭', '0.25')

  await app.open('productwaste')
  await app.tap('立产立清自处置')
  await app.tap('查询条件(点击展开查询条件)')
  await app.screen.getByLabel('废物俗称').fill('废酸洗液')
  await app.page.keyboard.press('Enter')
  await expect(app.card('0.25吨')).toBeHidden()
  await app.tap('添加自行利用处置台账')
  await app.waitForScreen('toProductWaste')
  await app.screen.getByRole('heading', { name: '废活性炭' }).click()
  const fields = { '运送部门经办人': '钱进', '出库部门经办人': '何仓', '利用/处置经办人': '李工' }
  for (const [field, name] of Object.entries(fields))
    await app.screen.getByLabel(field).fill(name)
  await app.choose('利用处置设施', '废油离心再生装置')
  await pick(app, '0.25吨', '0.15吨')
  await expect(app.screen.getByLabel('利用处置量')).toHaveValue('0.4吨')
  for (const [field, name] of Object.entries(fields))
    await expect(app.screen.getByLabel(field)).toHaveValue(name)

  await app.tap('添加')
  await expect(app.screen.getByRole('checkbox', { checked: true })).toHaveCount(2)
  await app.tap('返回')
  await expect(app.screen.getByLabel('利用处置量')).toHaveValue('0.4吨')
  await pick(app, '0.25吨', '0.15吨')
  await app.tap('保存')
  await app.answer('请填写自行利用处置量')
  await pick(app, '0.25吨')
  await app.tap('保存')
  await app.waitForScreen('toProductAccount')
  await app.card('0.25吨').click()
  await expect(app.screen.getByText('R9废油再提炼')).toBeVisible()
  await expect(app.screen.getByText('李工')).toBeVisible()
  expect(clearings(server.db('morvek')).filter(({ wastename }) => wastename === '废活性炭').map(({ status, surplus }) => [status, surplus])).toEqual([['6', '0'], ['1', '0.15']])
  await app.tap('添加自行利用处置台账')
  await app.waitForScreen('toProductWaste')
  await page.goBack()
  await app.waitForScreen('toProductDealDetail')
  await app.tap('返回')
  await app.waitForScreen('toProductAccount')
})

test('a form that is opened without a waste asks for one', async ({ app }) => {
  await app.signIn('producer', 'morvek', 'toAddCleanAccount')
  await app.tap('保存')
  await app.answer('请选择危险废物')
  await app.screen.getByPlaceholder('请选择废物').click()
  await app.screen.getByRole('heading', { name: '废活性炭', exact: true }).click()
  await app.waitForScreen('toAddCleanAccount')
  await expect(app.screen.getByLabel('废物代码')).toHaveValue('900-039-49')
})

/** From the list of plans to a manifest that can be filed. */
async function fillFrom(app: App, plan: string, waste: string, quantity: string) {
  await app.card(planNumber(plan)).getByRole('button', { name: '下一步' }).click()
  await app.card(waste).getByRole('button', { name: '下一步' }).click()
  await app.waitForScreen('transClean')
  await app.tap('下一步')
  await app.answer('请输入运输经由地！')
  await app.screen.getByLabel('经由地').fill('甲港高速\n')
  await app.tap('下一步')
  await app.choose('容器/包装类型', '圆桶')
  await app.screen.getByLabel('容器/包装数量').fill('3')
  await app.screen.getByLabel('转移量').fill(quantity)
}

/** The four steps to a manifest for barrels, of which the plan has 144 left. */
async function fillIn(app: App, quantity: string) {
  await app.open('toProductAccountTran')
  await app.tap('添加立产立清转移联单')
  await expect(app.card(planNumber('1003'))).toBeVisible()
  await expect(app.card(planNumber('1003')).getByRole('button')).toHaveCount(0)
  await fillFrom(app, '1001', '废油漆桶', quantity)
}

const save = '/tBasTranManifest/saveManifest'

for (const edition of ['morvek', 'ostrel', 'R37'] as Edition[]) {
  test(`${edition}: a refused manifest keeps its values, and is reported to the platform once it is filed`, async ({ app, page, server }) => {
    await app.signIn('producer', edition, 'productwaste')
    await fillIn(app, '3')
    server.replyOnce(save, { code: 500, message: '计划已停用' })
    await app.tap('填领联单')
    await app.answer('计划已停用')
    await app.tap('返回')
    await app.waitForScreen('transClean')
    await app.tap('下一步')
    await expect(app.screen.getByLabel('转移量')).toHaveValue('3')

    await app.tap('填领联单')
    if (edition !== 'R37')
      await app.report()
    await app.waitForScreen(edition === 'R37' ? 'productwaste' : 'toProductAccountTran')
    await expect(page.locator('iframe')).toHaveCount(0)

    const [manifest] = manifests(server.db(edition))
    expect(manifest).toMatchObject({ dataSource: '1', others: '甲港高速', isConduit: '0', resPaperno: expect.any(String), wasteList: [{ wastename: '废油漆桶', unit: '2', outnum: '3', producePerson: '' }] })
    await app.open('toProductAccountTran')
    await expect(app.card(manifest.paperno)).toContainText('3桶')
  })
}

test('the keeper of a warehouse files a manifest, finds it once it is dispatched, and opens its hand-over', async ({ app, server }) => {
  await app.signIn('warehouse', 'belmar', 'planListClean')
  await fillFrom(app, '6001', '废矿物油', '2')
  await app.tap('填领联单')
  await app.report()
  const [{ id, paperno }] = manifests(server.db('belmar'))
  await system('belmar', server).dispatch(id)
  await app.open('warehouse')
  await app.tap(/待出库联单/)
  await app.card(paperno).getByRole('button', { name: '转移出库' }).click()
  await app.waitForScreen('tranout')
})

test('a hand-over uses up a whole record; a refusal by the driver restores it, and the finish clears it', async ({ app, server }) => {
  test.slow()
  const db = server.db('morvek')
  const { as, dispatch, report, start, end, finish, refuse } = system('morvek', server)
  const record = () => clearings(db).find(({ id }) => id === '12002')

  await app.signIn('producer', 'morvek')
  const [waiting] = manifests(db).filter(({ dataSource, status }) => dataSource === '1' && status === '1')
  await handOver(waiting.paperno)
  expect(record()).toMatchObject({ status: '3', surplus: '0', paperno: waiting.paperno })
  expect(await refuse(waiting.id)).toMatchObject({ message: '操作成功' })
  expect(record()).toMatchObject({ status: '1', surplus: '0.6' })

  const { data: { id, paperno } } = await fillInAgain()
  await report(id, 'cf')
  await dispatch(id)
  await handOver(paperno)
  await start(id)
  await end(id)
  expect(await finish(id)).toMatchObject({ message: '操作成功' })
  expect(record()).toMatchObject({ status: '4', paperno })
  const seenByCounty = await as('qu')('web/basProduceDirectory/producePage/1/50', { cleanDirectory: '1,2', status: '4' })
  expect(seenByCounty.data.result).toContainEqual(expect.objectContaining({ id: '12002', directory: '2' }))

  function fillInAgain() {
    const { id: _, pkId, status, resPaperno, wasteList, ...manifestFields } = waiting
    return system('morvek', server).producer('web/tBasTranManifest/saveManifest', { ...manifestFields, wasteList: wasteList.map(line => ({ ...line, wasteChildren: [] })) })
  }

  async function handOver(paperno: string) {
    await app.open('tranmanifest', { role: 'cfqy', query: 'E1001', status: '1' })
    await app.card(paperno).getByRole('button', { name: '转移出库' }).click()
    await pick(app, '0.6吨')
    await expect(app.screen.getByLabel('出库量')).toHaveValue('0.6吨')
    await expect(app.screen.getByLabel('出库部门经办人')).toHaveValue('张三')
    await app.tap('转移出库')
    await app.report()
  }
})

test('a record stays selected if the list fails to load, and isn\'t handed over after it was deselected', async ({ app, server }) => {
  const { paperno, wasteList: [waste] } = manifests(server.db('morvek')).find(({ dataSource, status }) => dataSource === '1' && status === '1')!
  waste.outnum = '0.7'
  await app.signIn('producer', 'morvek', 'tranmanifest', { role: 'cfqy', query: 'E1001', status: '1' })
  await app.card(paperno).getByRole('button', { name: '转移出库' }).click()
  await pick(app, '0.6吨')
  await expect(app.screen.getByLabel('出库量')).toHaveValue('0.6吨')
  server.replyOnce('/basProduceInbound/getAccountList', { status: 503 })
  await pick(app)
  await pick(app, '0.6吨')
  await expect(app.screen.getByLabel('出库量')).toHaveAttribute('placeholder', '0.7吨')
  await app.tap('转移出库')
  await app.answer('请先【选择】台账明细')
})

test('a scanned label selects its record only if it is of the right waste, and only once', async ({ app, page, server }) => {
  await app.signIn('producer', 'morvek', 'cleanDisposal', { waste: { wastename: '废切削液', wastecode: '900-006-09', unit: '3', produceIds: [], outNum: '' } })
  const labelOf = (id: string) => JSON.stringify({ ewmwb: clearings(server.db('morvek')).find(row => row.id === id)!.ewmwb })
  const scans = [
    ['12001', '扫码失败！与所选择废物不一致'],
    ['12002', '扫码成功'],
    ['12002', '该笔台账已扫码成功，请不要重复扫码'],
  ]
  for (const [id, message] of scans) {
    await app.showCode(labelOf(id))
    await app.tap('扫码选择')
    await expect(page.getByText(message)).toBeVisible()
  }
  await expect(app.screen.getByRole('checkbox', { checked: true })).toHaveCount(1)
})
