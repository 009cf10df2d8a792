/** Medical waste from the ward to the operator's finish, with what is left in ledger and plan after each step. */
import type { StoredManifest } from '../../server/routes/manifests/manifests'
import type { Edition } from '../../src/records/editions'
import type { App, Server } from '../app'
import { medicalLedger } from '../../server/routes/ledgers/medicalLedger'
import { manifests } from '../../server/routes/manifests/manifests'
import { remainingQuantity } from '../../server/routes/plans/planUse'
import { planWasteNamed } from '../../server/routes/plans/requests'
import { expect, test } from '../app'

/** What is left of the entry that was recorded last, and of the infectious waste in the plan. */
function remaining(server: Server, edition: Edition) {
  const db = server.db(edition)
  return [medicalLedger(db)[0].surplus, remainingQuantity(db, planWasteNamed(db, 'PW40011')!)]
}

/** The hospital records what came from a ward: 0.2 t. */
async function record(hospital: App, edition: Edition) {
  await hospital.tap('添加医废台账')
  await hospital.screen.getByText('感染性废物').click()
  await hospital.screen.getByLabel(edition === 'ostrel' ? '产生量' : '入库量', { exact: true }).fill(edition === 'ostrel' ? '200' : '0.2')
  for (const [field, text] of Object.entries({ 贮存位置: '冷藏柜', 来源部门: '手术室', 负责人: '赵医', 包装个数: '4' }))
    await hospital.screen.getByLabel(field).fill(text)
  await hospital.choose('包装类型', '编织袋')
  await hospital.tap('保存')
  await hospital.waitForScreen('toMedicalIndex')
}

/** The hospital files a manifest with 0.15 t of this waste. */
async function fillIn(hospital: App, edition: Edition) {
  await hospital.tap('联单填领')
  await hospital.screen.getByRole('button', { name: '联单填领' }).click()
  await hospital.tap('下一步')
  await hospital.screen.getByRole('checkbox').filter({ hasText: '丙运' }).click()
  await hospital.tap('下一步')
  await hospital.screen.getByRole('checkbox').filter({ hasText: '感染性废物' }).click()
  await hospital.tap('添加')
  await hospital.screen.locator('.selectable-card').filter({ hasText: '0.2吨' }).first().getByLabel('出库量').fill('0.15')
  await hospital.tap('确定')
  await hospital.choose('包装类型', '编织袋')
  await hospital.screen.getByLabel('包装数量').fill('3')
  await hospital.tap('保存')
  await hospital.answer('联单提交成功！')
  if (edition === 'falden')
    await hospital.report()
  await hospital.waitForScreen('toMedicalPlan')
}

async function dispatch(carrier: App, { paperno }: StoredManifest) {
  await carrier.tap(/待派遣联单/)
  await carrier.card(paperno).getByRole('button', { name: '派遣联单' }).click()
  await carrier.choose('司机', '马力')
  await carrier.choose('押运员', '高护')
  await carrier.choose('运输车辆', '青A5Y901')
}

async function handOver(hospital: App, { paperno }: StoredManifest, edition: Edition, driver: App) {
  await hospital.open('toMedicalIndex')
  await hospital.tap(/待处理联单/)
  await hospital.card(paperno).getByRole('button', { name: '转移出库' }).click()
  await hospital.screen.getByLabel('出库部门经办人').fill('赵医')
  await hospital.screen.getByLabel('运送部门经办人').fill('罗运')
  if (edition === 'belmar') {
    for (const view of ['车辆正面', '封箱之前', '车辆整体']) {
      await hospital.screen.getByLabel(view).setInputFiles('public/icon.svg')
    }
    await driver.tap('运输二维码')
    await driver.card(paperno).getByRole('button', { name: '运输二维码' }).click()
    await hospital.lookAt(driver.screen.getByRole('img', { name: '二维码' }))
    await hospital.tap('扫描二维码')
    await hospital.answer('运输单位为丙运危险品运输有限公司')
    await driver.open('driver')
  }
  await hospital.tap(/^(转移|确认)出库$/)
  if (edition === 'falden')
    await hospital.report()
  await hospital.waitForScreen('toMedicalTran')
}

async function drive(driver: App, { paperno }: StoredManifest, edition: Edition) {
  await driver.tap('开启转移')
  await driver.card(paperno).getByLabel('经由地').fill('甲港高速')
  await driver.card(paperno).getByRole('button', { name: '开启转移' }).click()
  await driver.answer('开启转移成功！')
  if (edition === 'falden')
    await driver.report()
  // In belmar, the operator receives the waste while the transport is still under way.
  if (edition === 'belmar')
    return
  await driver.tap('结束运输')
  await driver.card(paperno).getByRole('button', { name: '结束运输' }).click()
  await driver.answer('是否确定结束联单')
  await driver.answer('结束运输成功！')
  if (edition === 'falden')
    await driver.report()
}

async function receive(operator: App, { paperno }: StoredManifest, edition: Edition) {
  await operator.tap(edition === 'belmar' ? '移入联单管理' : /待办结联单/)
  await operator.card(paperno).getByRole('button', { name: '联单办结' }).click()
  await operator.screen.getByRole('radio', { name: '接受' }).click()
  if (edition === 'ostrel') {
    await operator.choose('接收目的', '处置')
    await operator.screen.getByLabel('接收量').fill('0.15')
    await operator.choose('利用处置设施', '回转窑焚烧系统')
    await operator.choose('包装类型', '编织袋')
    await operator.screen.getByLabel('包装数量').fill('2.5')
    await operator.screen.getByLabel('废物简称').fill('感染性废物')
  }
  else {
    await operator.choose('接受目的', '处置')
    await operator.choose('设施名称', '1号贮存库')
    await operator.choose('利用处置方式', 'D16')
    await operator.screen.getByLabel('包装数量').fill('2.5')
  }
  await operator.tap('办结')
  if (edition === 'ostrel')
    return operator.waitForScreen('disposalunit')
  await operator.answer('联单办结成功！')
  if (edition === 'falden')
    await operator.report()
  await operator.waitForScreen('tranmanifest')
}

for (const [edition, isFetchedAtOnce] of [['belmar'], ['falden'], ['ostrel'], ['ostrel', true]] as [Edition, boolean?][]) {
  test(`${edition}: medical waste goes from the ward to the operator${isFetchedAtOnce ? ', fetched without a hand-over' : ''}`, async ({ phone, server }) => {
    test.slow()
    const hospital = await phone('hospital', edition, 'toMedicalIndex')
    const [, planned] = remaining(server, edition)
    await record(hospital, edition)
    expect(remaining(server, edition)).toEqual(['0.2', planned])
    await fillIn(hospital, edition)
    const [manifest] = manifests(server.db(edition))
    expect(remaining(server, edition)).toEqual(['0.05', planned])

    const carrier = await phone('carrier', edition, 'transport')
    const driver = await phone('driver', edition, 'driver')
    await dispatch(carrier, manifest)
    if (isFetchedAtOnce) {
      await carrier.tap('医废出库')
      await carrier.waitForScreen('transport')
    }
    else {
      await carrier.tap('派遣')
      await carrier.answer('派遣成功！')
      await handOver(hospital, manifest, edition, driver)
    }
    const after = ['0.05', Number((Number(planned) - 0.15).toFixed(6))]
    expect(remaining(server, edition)).toEqual(after)
    await drive(driver, manifest, edition)
    await receive(await phone('operator', edition, 'disposalunit'), manifest, edition)
    expect(manifest).toMatchObject({ status: '5', wasteList: [{ receptionopinion: '0', receptionmass: '0.15', packnum: '2.5' }] })
    expect(remaining(server, edition)).toEqual(after)
  })
}
