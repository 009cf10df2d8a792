import type { CampaignFacility, FacilityType, ScreeningRow } from '../../src/records/campaign/record'
import type { App, Server } from '../app'
import { Buffer } from 'node:buffer'
import { newId } from '../../server/db'
import { campaignRecords, screeningRow } from '../../server/routes/campaign/campaignRecords'
import { investigations } from '../../server/routes/campaign/investigations'
import { checklistFor, detailListOf } from '../../src/records/campaign/checklist'
import { expect } from '../app'

export const photo = { name: 'photo.png', mimeType: 'image/png', buffer: Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==', 'base64') }

/** The enterprise that the county's inspector screens, with a facility of each of these kinds and methods. */
export function underScreening(server: Server, ...kinds: [type: FacilityType, method: string, name: string][]) {
  const db = server.db('R37')
  const record = campaignRecords(db).find(({ enterId }) => enterId === 'E1003')!
  const { pkId: baseinfoId, enterId, years } = record
  record.technologyList = kinds.map(([facilityType, technologyMitype, facilityName]): CampaignFacility => ({
    ...{ pkId: newId(), facilityName, facilityType, baseinfoId, enterId, years, status: '' },
    techList: [{ technologyType: facilityType, technologyMitype, technologyOttype: '', technologyIntroduction: '', wasteList: [], imgList: [], wasteNum: 0 }],
  }))
  const row: ScreeningRow = screeningRow(db, record)
  return { record, row, params: { businessInfo: { ...record, unitName: row.unitName }, dwmc: row } }
}

/** Answers every item of a facility with "yes" and a photo, as its inspector would have. */
export function answerAll(server: Server, { pkId, enterId, years, facilityType, techList }: CampaignFacility, dataStatus = '0') {
  const detailList = detailListOf(checklistFor(facilityType, techList[0].technologyMitype)).map(item => ({
    ...item,
    pkId: newId(),
    fileList: [{ filePath: '/photo' }],
    ...item.secondId !== 'wt01' && { checkResults: '1', correctFlag: true },
  }))
  const investigation = { pkId: newId(), enterId: enterId!, years: years!, measureId: pkId!, dataStatus, createId: 'U8013', detailList }
  investigations(server.db('R37')).push(investigation)
  return investigation
}

/** The dialog in which an item of the checklist is answered. */
export const editorIn = (app: App, item: string) => app.screen.getByRole('dialog', { name: item })

/** Accepts the day that the date picker suggests. */
export async function takeToday(app: App, field: string) {
  await app.screen.getByLabel(field).first().click()
  const picker = app.screen.getByRole('dialog', { name: field })
  await picker.getByRole('button', { name: '确定' }).click()
  await expect(picker).toBeHidden()
}

/** The stored investigations of an enterprise's facilities. */
export const investigationsOf = (server: Server, enterprise: string) => investigations(server.db('R37')).filter(({ enterId }) => enterId === enterprise)
