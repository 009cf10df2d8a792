import { busy, confirm, popup } from '../../shell/layers'

/** Deletes what the user is sure about, and tells whether it is gone. */
export async function deleteAsked(batchNumber: string | undefined, remove: () => Promise<unknown>) {
  if (!await confirm('是否确认删除', { about: batchNumber }))
    return false
  await busy('删除中', remove)
  await popup('删除成功')
  return true
}
