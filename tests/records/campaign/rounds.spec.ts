import type { InvestigationRound } from '../../../src/records/campaign/rounds'
import { expect, test } from '@playwright/test'
import { roundsToRecheck } from '../../../src/records/campaign/rounds'

const users = { county: '660101', city: '660100', province: '660000', nation: '000000' }

function round(pcsj: string, level: keyof typeof users | '', fhStatus?: string): InvestigationRound {
  return { pcsj, checkLevel: level && users[level], fhStatus, fhId: fhStatus && level, checkerUnit: '', checkerName: '', czsz: [], lysz: [], xtsz: [] }
}

const screening = round('screening', 'county')

for (const [situation, rounds, expected] of [
  ['after the screening of a county', [screening], { county: [], city: ['screening'], province: ['screening'], nation: ['screening'] }],
  ['after the screening of a province', [round('screening', 'province')], { city: [], province: [], nation: ['screening'] }],
  ['when the authority that screened is unknown', [round('screening', '')], { city: [], province: [], nation: ['screening'] }],
  ['while the city rechecks', [screening, round('recheck', 'city', '0')], { county: [], city: ['recheck'], province: ['recheck'], nation: ['recheck'] }],
  ['after the city has rechecked', [screening, round('recheck', 'city', '1')], { city: ['screening'], province: ['screening', 'recheck'], nation: ['screening', 'recheck'] }],
  ['after the nation has rechecked', [screening, round('recheck', 'nation', '1')], { province: ['screening'], nation: ['screening'] }],
  ['while the county\'s own recheck is under way', [screening, round('recheck', 'county', '0')], { county: ['recheck'], city: ['recheck'] }],
  ['when every entry is a recheck, the first is locked', [round('first', 'county', '1'), round('second', 'city', '0')], { city: ['second'], province: ['second'] }],
] as const) {
  test(`rounds that each authority may recheck: ${situation}`, () => {
    for (const [level, permitted] of Object.entries(expected)) {
      const user = { id: level, homeAddress: users[level as keyof typeof users] }
      expect(roundsToRecheck([...rounds], user).map(({ pcsj }) => pcsj), level).toEqual(permitted)
    }
  })
}
