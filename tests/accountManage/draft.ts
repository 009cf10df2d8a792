import type { App } from '../app'

/** A ledger entry that was begun offline; its waste still has to be chosen. */
export const draft = {
  wastename: '废机油',
  createtime: '2026-03-05 08:00:00',
  intime: '2026-03-05 08:00:00',
  inboundnum: '1.5',
  storage: '危险废物贮存库',
  storageType: '贮存库',
  sendee: '何仓',
  packageType: '1',
  packagenum: '2',
}

/** Fills in what the draft lacks, so that it only has to be saved. */
export async function complete(app: App) {
  await app.screen.getByRole('heading', { name: '废矿物油' }).click()
  await app.choose('生产设施名称', '数控加工中心')
  await app.screen.getByLabel('产生部门经办人').fill('张三')
}
