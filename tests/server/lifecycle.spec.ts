import { expect, test } from '@playwright/test'
import { system } from './system'

const wastes = { 废矿物油: '0.75', 废油漆桶: '20' }

for (const [edition, reported] of [['morvek', ['cf', 'gx', 'ys', 'dd', 'jy']], ['ostrel', []]] as const) {
  test(`in ${edition}, a manifest passes all steps from filing to finish, and each is reported to the national platform`, async () => {
    const { fillIn, find, report, dispatch, handOver, start, end, finish } = system(edition)
    const { data: { id } } = await fillIn(wastes)

    const steps = [
      { step: dispatch, sendType: 'cf', status: '1', sendstatus: '0' },
      { step: handOver, sendType: 'gx', status: '2', sendstatus: '1' },
      { step: start, sendType: 'ys', status: '3', sendstatus: '5' },
      { step: end, sendType: 'dd', status: '4', sendstatus: '2' },
      { step: finish, sendType: 'jy', status: '5', sendstatus: '3' },
    ] as const
    const reportIfRequired = (sendType: typeof steps[number]['sendType']) => (reported as readonly string[]).includes(sendType) ? report(id, sendType) : undefined

    await reportIfRequired('cf')
    for (const { step, sendType, status, sendstatus } of steps) {
      expect(await step(id)).toMatchObject({ message: '操作成功' })
      if (sendType !== 'cf')
        await reportIfRequired(sendType)
      expect(await find(id)).toMatchObject({ status, sendstatus, resPaperno: expect.stringMatching(/^\d{18}$/) })
    }
  })
}

test('a step of a manifest is refused if it comes too early or from the wrong account', async () => {
  const { as, fillIn, find, report, dispatch, handOver, start, end, refuse, finish } = system()
  const { data: { id } } = await fillIn(wastes)
  const otherAccounts = { dispatch: as('jyqy'), handOver: as('cfqy2'), start: as('13800010002'), end: as('ysqy'), finish: as('jyqy2') }
  const steps = { dispatch, handOver, start, end, finish }
  const names = Object.keys(steps) as (keyof typeof steps)[]

  expect(await dispatch(id)).toMatchObject({ message: expect.stringContaining('国家编号') })
  await report(id, 'cf')
  for (const [index, name] of names.entries()) {
    for (const later of names.slice(index + 1))
      expect(await steps[later](id), `${later} before ${name}`).toMatchObject({ message: expect.stringContaining('当前为') })
    expect(await steps[name](id, otherAccounts[name]), `${name} by another`).toMatchObject({ message: expect.stringContaining('只有') })
    expect(await find(id)).toMatchObject({ status: String(index) })
    expect(await steps[name](id)).toMatchObject({ message: '操作成功' })
  }
  expect(await refuse(id)).toMatchObject({ message: expect.stringContaining('已办结') })
})

for (const [name, quantities, by, message] of [
  ['beyond the plan', { 废矿物油: '25.800001' }, 'cfqy', '移出量应小于计划剩余量'],
  ['with half a barrel', { 废油漆桶: '1.5' }, 'cfqy', '单位为桶'],
  ['with a quantity of 0', { 废矿物油: '0' }, 'cfqy', '请输入正确的移出量'],
  ['from another enterprise\'s plan', wastes, 'cfqy2', '转移计划不属于本单位'],
] as const) {
  test(`a manifest ${name} is refused`, async () => {
    const { as, fillIn } = system()
    expect(await fillIn(quantities, as(by))).toMatchObject({ message: expect.stringContaining(message) })
  })
}

test('a hand-over reduces stock and plan, and a refusal by the driver or the operator restores both', async () => {
  const { producer, plannedWastes, stock, fillIn, find, report, dispatch, handOver, start, end, refuse, finish } = system()
  const { data: { id } } = await fillIn({ 废矿物油: '0.7' })
  await report(id, 'cf')
  await dispatch(id)
  const [line] = (await find(id)).wasteList!
  const remaining = async () => ({ plan: (await plannedWastes())[0].surplusNumber, stock: (await stock(line))[0].surplus })
  const before = await remaining()

  const entry = (await stock(line))[0]
  for (const [outnum, picks, message] of [
    ['26', [{ accountId: entry.xtbh, outNumber: '26' }], '计划剩余量'],
    ['1.3', [{ accountId: entry.xtbh, outNumber: '1.3' }], '库存量'],
    ['0.7', [{ accountId: entry.xtbh, outNumber: '0.6' }], '不一致'],
    ['0.7', [], '请先【选择】台账明细'],
    ['4.5', [{ accountId: '10018', outNumber: '4.5' }], '不是本单位的台账'],
  ] as const) {
    expect(await handOver(id, producer, { outnum, wasteChildren: picks })).toMatchObject({ message: expect.stringContaining(message) })
    expect(await remaining()).toEqual(before)
  }

  expect(await handOver(id)).toMatchObject({ message: '操作成功' })
  expect(await remaining()).toEqual({ plan: 25.1, stock: '0.55' })
  expect(await refuse(id)).toMatchObject({ message: '操作成功' })
  expect(await find(id)).toMatchObject({ status: '7', driverRefuse: '1' })
  expect(await remaining()).toEqual(before)

  const picks = [{ accountId: entry.xtbh, outNumber: '0.4' }, { accountId: (await stock(line))[1].xtbh, outNumber: '0.3' }]
  const arrive = async () => {
    const { data: { id } } = await fillIn({ 废矿物油: '0.7' })
    await report(id, 'cf')
    await dispatch(id)
    expect(await handOver(id, producer, { wasteChildren: picks })).toMatchObject({ message: '操作成功' })
    await start(id)
    await end(id)
    return id
  }
  const refused = await arrive()
  expect(await remaining()).toEqual({ plan: 25.1, stock: '0.85' })
  expect(await finish(refused, undefined, { receptionopinion: '1' })).toMatchObject({ message: '操作成功' })
  expect(await remaining()).toEqual(before)

  const partlyRefused = await arrive()
  const [first, ...others] = (await find(partlyRefused)).wasteList![0].wasteChildren!
  expect(await finish(partlyRefused, undefined, { wasteChildren: [{ ...first, receiveFlag: '1' }, ...others] })).toMatchObject({ message: '操作成功' })
  expect(await remaining()).toEqual({ plan: 25.5, stock: before.stock })
})
