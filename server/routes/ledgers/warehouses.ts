import type { Warehouse } from '../../../src/records/warehouse'
import type { RouteGroup } from '../../api'
import { refuse } from '../../api'
import { table } from '../../db'

/** `pkId` is the id of the warehouse's account, if it has one. */
interface StoredWarehouse extends Warehouse {
  /** The operator. */
  enterId: string
  /** City whose producers may deliver to it. */
  cityCode: string
}

export const warehouses = table((): StoredWarehouse[] => [
  { pkId: 'U6001', enterId: 'E2001', cityCode: '660100', warehouseName: '乙港异地仓库', warehouseAddress: '青岚省乙港市临海区码头路12号', warehouseCounty: '660201', warehouseLinkman: '冯海', warehouseLinkmanTel: '13900060001' },
  { pkId: 'WH2002', enterId: 'E2001', cityCode: '660100', warehouseName: '西岭收集仓库', warehouseAddress: '青岚省甲城市西岭区仓储路21号', warehouseCounty: '660102', warehouseLinkman: '秦川', warehouseLinkmanTel: '13900060002' },
])

export const warehouseRoutes: RouteGroup = (business) => {
  business.post('/tBasCerWarehouse/list', ({ db, body }) => warehouses(db)
    .filter(row => row.enterId === body.enterId && (!body.cityCode || row.cityCode === body.cityCode)))
  business.get('/tBasCerWarehouse/:id', ({ db, params }) => warehouses(db).find(({ pkId }) => pkId === params.id) ?? refuse('没有找到该仓库'))
}
