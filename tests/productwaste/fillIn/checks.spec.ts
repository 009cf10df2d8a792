import type { WasteLine } from '../../../src/records/manifest'
import { expect, test } from '@playwright/test'
import { problemsOf, transportUnitAndMode } from '../../../src/records/fillIn'
import { obstaclesOf } from '../../../src/ui/plan/availablePlans'

const transport = { yenterid: 'E3001', isConduit: '0' }
const oil: WasteLine = { wastename: '废矿物油', wastecode: '900-249-08', unit: '3', surplusNumber: '12.5', outnum: '1.2', containertype: '1', packagenumber: '2' }
const drums = { ...oil, unit: 2, surplusNumber: 40, outnum: '20' }

const filings: [string | undefined, object, ...WasteLine[]][] = [
  [undefined, transport, oil, drums],
  ['请选择运输单位', {}, { ...oil, outnum: '' }],
  ['请选择运输方式', { yenterid: 'E3001' }, oil],
  ['请选填写移出量', transport, { ...oil, outnum: '', containertype: '' }],
  ['请选填写移出量', transport, { ...oil, outnum: '0.0' }],
  ['请选择包装类型', transport, { ...oil, containertype: '' }, { ...oil, outnum: '' }],
  ['请填写包装数量', transport, oil, { ...oil, packagenumber: '' }],
  ['包装数量请输入整数', transport, { ...oil, packagenumber: '2.0' }],
  [undefined, transport, { ...oil, packagenumber: '0' }],
  ['单位为桶,请输入整数!', transport, { ...drums, outnum: '1.5' }],
  ['移出量不能为0!', transport, { ...oil, outnum: '-1' }],
  ['移出量不能为0!', transport, { ...oil, outnum: '1.2.3' }],
  ['移出量应小于计划剩余量!', transport, { ...oil, outnum: '12.500001' }],
  [undefined, transport, { ...oil, outnum: '12.5' }],
  [undefined, transport, { ...oil, surplusNumber: null as any }],
  ['移出量应小于计划剩余量!', transport, { ...drums, outnum: '100' }],
]

test('a manifest is checked section by section, and the first problem is reported', () => {
  for (const [message, manifest, ...lines] of filings)
    expect(problemsOf(manifest, lines).find(Boolean), JSON.stringify(lines)).toBe(message)
})

test('a plan gives the reasons why no manifest can be filed from it', () => {
  expect(obstaclesOf({ surplus: '3.5', managerplanId: 'GL1' }, 'belmar')).toEqual([])
  expect(obstaclesOf({ surplus: '0.00' }, 'belmar')).toEqual(['已全部填领', '管理计划待上报'])
  expect(obstaclesOf({ surplus: null }, 'ostrel')).toEqual([])
})

test('changing the transport unit resets a mode fixed by the plan, but keeps one that the user chose', () => {
  const free = { tranEnterId: 'E3001' } as Parameters<typeof transportUnitAndMode>[0]
  const piped = { ...free, isConduit: 1 }
  expect(transportUnitAndMode(piped, { isConduit: '0' }, free)).toMatchObject({ isConduit: '1', isGreen: '1' })
  expect(transportUnitAndMode(free, { isConduit: '1' }, piped)).toMatchObject({ isConduit: '', isGreen: '' })
  expect(transportUnitAndMode(free, { isConduit: '0' }, piped)).toMatchObject({ isConduit: '0', isGreen: '0' })
  expect(transportUnitAndMode(free, { isConduit: '1' }, free)).toMatchObject({ isConduit: '1', isGreen: '1' })
})
