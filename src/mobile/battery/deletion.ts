import { busy, confirm, popup } from '../../shell/layers'

/** Deletes a batch if the user confirms, and returns whether it was deleted. */
export async function deleteIfConfirmed(batchNumber: string | undefined, remove: () => Promise<unknown>) {
  if (!await confirm('是否确认删除', { about: batchNumber }))
    return false
  await busy('删除中', remove)
  await popup('删除成功')
  return true
}
