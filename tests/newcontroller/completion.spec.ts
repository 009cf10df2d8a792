import { manifests } from '../../server/routes/manifests/manifests'
import { expect, signInToFirstGeneration, test } from '../unloaded'

test('an operator finishes one manifest normally and another abnormally, once all details are valid', async ({ app, server }) => {
  test.slow()
  const [received, abnormal] = manifests(server.db('belmar')).filter(({ status, jenterid, wasteList, dataSource }) => jenterid === 'E2001' && status === '4' && wasteList.length === 1 && dataSource === '0')
  // The waste is counted in barrels, but the received quantity is entered in tonnes all the same.
  abnormal.wasteList[0].unit = '2'
  await signInToFirstGeneration(app, 'operator', 'belmar', 'jymkReportList')

  const save = '/jingyingoptionController/changeMainifwasteSHZT'

  async function openManifest(paperno: string) {
    await app.card(paperno).getByRole('button', { name: '办结' }).click()
    await app.waitForScreen('jymkReportInformationPage')
  }
  async function finish() {
    await app.tap('办结')
    await app.answer('已对照填写相关信息，确认进行办结？')
  }

  await openManifest(received.paperno)
  await finish()
  await app.answer('请选择接收意见')
  await app.screen.getByRole('radio', { name: '接受' }).click()
  await app.screen.getByRole('radio', { name: '利用' }).click()
  await app.choose('设施', '1号贮存库')
  await app.screen.getByRole('radio', { name: '拒收' }).click()
  await app.screen.getByRole('radio', { name: '是', exact: true }).click()
  await app.screen.getByRole('textbox', { name: '差异描述' }).fill('包装破损')
  await finish()
  await app.answer('拒收时，接收量请填写 0')
  await expect(app.screen.getByRole('textbox', { name: '接收数量' })).toBeFocused()
  await app.screen.getByRole('textbox', { name: '接收数量' }).fill('0')
  server.replyOnce(save, { code: 500 })
  await finish()
  await app.answer('提交失败')
  // What was chosen before the waste was refused is no longer sent.
  expect(server.requests(save)[0]).toMatchObject({ receptionopinion: '1', receptionmass: '0', receptionaim: '', facilityid: '', differdescription: '包装破损' })
  await app.screen.getByRole('radio', { name: '接受' }).click()
  await app.screen.getByRole('textbox', { name: '接收数量' }).fill('')
  await app.choose('利用处置方式', received.wasteList[0].disposal!)
  await app.choose('包装类型', '圆桶')
  await app.screen.getByRole('textbox', { name: '包装个数' }).fill('2')
  await finish()
  await app.answer('提交成功')
  await app.waitForScreen('jymkCoupletStatisticsList')
  expect(received).toMatchObject({ status: '5', wasteList: [{ receptionopinion: '0', facilityname: '1号贮存库', receptionmass: received.wasteList[0].outnum, discrepancies: '5' }] })

  await app.open('jymkReportList')
  await openManifest(abnormal.paperno)
  await app.tap('异常办结')
  const sheet = app.screen.getByRole('dialog', { name: '请选择异常办理原因' })
  await sheet.getByText('包装损坏').click()
  await sheet.getByRole('textbox', { name: '接收数量' }).fill('0.1234')
  await sheet.getByRole('button', { name: '确定' }).click()
  await app.answer('接收数量限制三位小数')
  await sheet.getByRole('textbox', { name: '接收数量' }).fill('0.123')
  await sheet.getByRole('button', { name: '确定' }).click()
  await app.answer('提交成功')
  await app.screen.getByRole('tab', { name: /异常办结/ }).click()
  await expect(app.screen).toContainText(abnormal.paperno)
  expect(server.requests(save).at(-1)).toMatchObject({ status: 1, excptionReason: ['2'], confirmoutnum: '0.123' })
})
