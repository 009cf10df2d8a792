import type { PagedRows } from './pagedList'
import { busy } from '../../shell/layers'
import { idOf } from './pagedList'

/** Reloads a row before it is changed; undefined if it is gone. */
export async function reloadRow<T extends object>(list: PagedRows<T>, row: T) {
  const index = list.rows.indexOf(row)
  await busy('加载中...', list.refresh([index, index], false))
  return list.rows.find(newRow => idOf(newRow) === idOf(row))
}
