// eslint-disable-next-line test/no-import-node-test
import { mock } from 'node:test'
import { expect, test } from '@playwright/test'
import dayjs from 'dayjs'
import { createApp } from '../../server/app'
import { manifests } from '../../server/routes/manifests/manifests'
import { textsToType } from '../../server/scanCodes'
import { system } from './system'

const nextYear = dayjs().add(1, 'year')

test.afterEach(() => mock.timers.reset())

test('a server that runs over New Year offers the new year\'s wastes, and the numbers on the start page still fit', async () => {
  const standIn = createApp()
  const { producer } = system('morvek', standIn)
  const wastesOf = async (year: number) => (await producer('web/commonwin/1/5', { years: String(year) })).data.result
  expect(await wastesOf(nextYear.year() - 1)).toHaveLength(5)
  mock.timers.enable({ apis: ['Date'], now: nextYear.valueOf() })
  expect(await wastesOf(nextYear.year())).toHaveLength(5)
  // An edition that is first opened after New Year
  expect(manifests(standIn.db('R37')).map(({ paperno }) => paperno)).toContain(textsToType[0].text)
})

test('an enterprise that was assessed in the old year can be assessed by any assessor in the new one', async () => {
  const assessors = async () => (await system('R37', standIn).as('gfhshi')('web/tBasNationalStandardized/1/50', {})).data.result.map(({ pgr }: { pgr: string }) => pgr).filter(Boolean)
  const standIn = createApp()
  expect(await assessors()).not.toEqual([])
  mock.timers.enable({ apis: ['Date'], now: nextYear.valueOf() })
  expect(await assessors()).toEqual([])
})
