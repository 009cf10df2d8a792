import type { BatchProcess } from '../../src/mobile/battery/trace'
import { batteryScanCodes } from '../../server/routes/batteries/batteryLabels'
import { stagesOf } from '../../src/mobile/battery/trace'
import { expect, test } from '../app'

const cards = '.card'

test('batteries from a customer can be edited and deleted, and their total is the sum of the lines', async ({ app, server }) => {
  await app.signIn('recycler', 'R37', 'batteryAccount')
  const entry = app.screen.locator(cards).filter({ hasText: '甲城公交集团' })
  await entry.getByRole('button', { name: '编辑' }).click()
  await app.screen.getByLabel('入库量').first().fill('1.5')
  await expect(app.screen.getByLabel('重量', { exact: true }).first()).toHaveValue('25')
  await app.screen.getByLabel('数量', { exact: true }).first().fill('')
  await expect(app.screen.getByLabel('重量', { exact: true }).first()).toHaveValue('')
  await app.screen.getByLabel('数量', { exact: true }).first().fill('75')
  await app.tap('保存')
  await app.answer('请输入正确的电池重量')
  await app.screen.getByLabel('入库量').last().fill('0.5')
  await app.choose('来源客户', '东湖通信机房')
  await app.tap('保存')
  await app.answer('保存成功')
  expect(server.requests('/tBasBatteryTransferInbound/updateScatterInbound/')).toMatchObject([{ batteriesNumber: 125, batteriesWeight: 2, detailData: [{ batteryWeight: 20 }, { batteryWeight: 10 }] }])

  const changed = app.screen.locator(cards).filter({ hasText: '125个' })
  for (const answer of ['取消', '确定']) {
    await changed.getByRole('button', { name: '删除' }).click()
    await app.answer('此操作将永久删除, 是否继续', answer)
  }
  await expect(changed).toHaveCount(0)
  await expect(app.screen.locator(cards)).toHaveCount(1)
})

test('the label screen shows the label that was scanned instead of the sample', async ({ app }) => {
  await app.signIn('outlet', 'falden')
  await app.showCode(batteryScanCodes[2].text)
  await app.open('toBatteryQrCode')
  await expect(app.screen.locator(cards)).toContainText(/电池型号6-GFM-100.*电池个数2个/s)
})

test('a trace ends where a stage is missing', () => {
  const inboundInfo = { creator: '网点', intime: '', wasteCode: '', wasteName: '', batteriesNumber: 1, inNum: 1 }
  const outboundInfo = { creator: '网点', createTime: '', transferDwmc: '转运点' }
  const transferInboundInfo = { creator: '转运点', createTime: '2023-02-18 10:20:30.0', pointName: '' }
  const tranOutboundInfo = [{ outtime: '', enterName: '转运点' }]
  const bussInaccountInfo = [{ intime: '', jentername: '', junitname: '经营单位' }]
  const bussOutaccountInfo = [{ outtime: '', creator: '' }]
  const processes: [BatchProcess, stages: number, unit: string][] = [
    [{ inboundInfo }, 1, '网点'],
    [{ inboundInfo, outboundInfo, transferInboundInfo: null, tranOutboundInfo }, 2, '转运点'],
    [{ inboundInfo, outboundInfo, transferInboundInfo, tranOutboundInfo: [], bussInaccountInfo }, 3, '转运点'],
    [{ inboundInfo, outboundInfo, transferInboundInfo, tranOutboundInfo, bussInaccountInfo, bussOutaccountInfo }, 6, '经营单位'],
  ]
  for (const [process, count, unit] of processes) {
    const stages = stagesOf(process)
    expect([stages.length, stages.at(-1)!.unit]).toEqual([count, unit])
  }
  expect(stagesOf(processes[2][0])[2].time).toBe('2023-02-18 10:20:30')
})
