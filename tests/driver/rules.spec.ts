import type { EndAction } from '../../src/mobile/driver/rules'
import type { Edition } from '../../src/records/editions'
import type { Manifest } from '../../src/records/manifest'
import { expect, test } from '@playwright/test'
import { problemOf, trannum } from '../../src/mobile/driver/pickup'
import { endActions, isReported, isTracked } from '../../src/mobile/driver/rules'
import { tilesOf } from '../../src/mobile/driver/tiles'

const manifest = (more: object) => ({ id: '1', paperno: '1', enterid: 'A', jenterid: 'B', resPaperno: '9', dataSource: '0', status: '3', ...more }) as Manifest

test('the driver\'s tiles depend on the edition, and on whether the unit picks up medical waste', () => {
  expect(tilesOf('ostrel', true)).toEqual(['开启转移', '结束运输', '历史联单'])
  expect(tilesOf('belmar', true)).toEqual(['接单', '开启转移', '运输二维码', '扫描二维码', '结束运输', '历史联单'])
  expect(tilesOf('morvek', false)).toEqual(['接单', '开启转移', '结束运输', '历史联单'])
  expect(tilesOf('morvek', true).slice(4)).toEqual(['医废扫码出库', '无联单运输'])
  expect(tilesOf('dunmar', true)).toContain('知识库')
})

const ends: [Edition, object, EndAction[]][] = [
  ['morvek', { sendstatus: '0' }, ['重新报送出库']],
  ['morvek', { sendstatus: '0', resPaperno: null }, []],
  ['morvek', { sendstatus: 1 }, ['重新报送开启运输']],
  ['morvek', { sendstatus: '5' }, ['结束运输']],
  ['morvek', { sendstatus: '0', dataSource: '4' }, ['重新报送出库', '结束运输']],
  ['falden', { sendstatus: '1', dataSource: 6 }, ['重新报送开启运输']],
  ['falden', { sendstatus: '5', dataSource: 6 }, ['结束运输']],
  ['morvek', { sendstatus: '5', status: '4' }, []],
  ['R37', { sendstatus: '0' }, []],
  ['R37', { sendstatus: '2', resPaperno: '' }, ['重新报送出库', '结束运输']],
]

for (const [edition, fields, actions] of ends) {
  test(`${edition}: a transport with ${JSON.stringify(fields)} offers ${actions.join(', ') || 'nothing'}`, () => {
    expect(endActions(manifest(fields), edition)).toEqual(actions)
  })
}

test('whether the phone tracks a transport depends on the edition and the type of manifest', () => {
  const tracked = (edition: Edition) => ['1', 2].map(tranManifestType => isTracked({ tranManifestType }, edition))
  expect(tracked('belmar')).toEqual([false, false])
  expect(tracked('dunmar')).toEqual([false, true])
  expect(tracked('R37')).toEqual([true, true])
})

test('whether a start or an end is reported depends on the edition and the manifest\'s origin', () => {
  const cases: [Edition, object, boolean, boolean][] = [
    ['morvek', {}, true, true],
    ['ostrel', {}, false, false],
    ['falden', { dataSource: '4' }, false, false],
    ['falden', { dataSource: '6' }, true, true],
    ['morvek', { dataSource: 6 }, false, false],
    ['R37', { dataSource: '6' }, false, true],
    ['belmar', { dataSource: '8' }, true, true],
    ['belmar', { dataSource: '8', jenterid: 'A' }, false, false],
  ]
  const reported = cases.map(([edition, fields]) => [isReported(manifest(fields), 'ys', edition), isReported(manifest(fields), 'dd', edition)])
  expect(reported).toEqual(cases.map(([, , start, end]) => [start, end]))
})

test('a driver can pick up part of a single medical manifest, but not more than it contains, and not zero', () => {
  const waiting = (removnum: string, outnum = '9') => ({ ...manifest({ outnum }), removnum })
  const cases: Record<string, string | undefined> = {
    '0': '请输入正确的出库量且出库量不能为0',
    '1.0000001': '请输入正确的出库量且出库量不能为0',
    '': '请输入正确的出库量且出库量不能为0',
    '12': '实际移出量大于转移量',
    '2.5': undefined,
  }
  expect(Object.keys(cases).map(removnum => problemOf([waiting(removnum)]))).toEqual(Object.values(cases))
  expect(problemOf([])).toBe('请选择要出库的联单')
  expect(problemOf([waiting('0'), waiting('12')])).toBeUndefined()
  expect(trannum([waiting('2.5')])).toBe('2.5')
  expect(trannum([waiting('2.5', '0.1'), waiting('2.5', '0.2')])).toBe(0.3)
})
