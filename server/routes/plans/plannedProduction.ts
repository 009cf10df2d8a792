import type { Call } from '../../api'
import type { StoredPlan } from './managementPlans'
import { productionFacilities } from '../ledgers/facilities'

const usualMaterials = ['原材料', '润滑油']

/** Workshop, process, product and materials, by production line. */
const products: Record<string, [unit: string, process: string, product: string, materials: string[]]> = {
  MF1001: ['机加工车间', '车削、铣削', '精密轴承座', ['铸钢件', '切削液', '液压油']],
  MF1002: ['冲压车间', '液压冲压', '法兰盘', ['钢板', '液压油']],
  MF1003: ['涂装车间', '喷涂、烘干', '涂装件', ['水性漆', '稀释剂']],
  MF1004: ['表面处理车间', '酸洗', '酸洗件', ['盐酸', '缓蚀剂']],
  MF1101: ['一车间', '镀镍', '镀镍件', ['硫酸镍', '硼酸']],
  MF1102: ['二车间', '镀铬', '镀铬件', ['铬酐', '硫酸']],
}

export function productionLines({ enterid }: StoredPlan, { db, body }: Call) {
  return productionFacilities(db)
    .filter(({ id, enterid: owner }) => owner === enterid && (!body.equipmentId || id === body.equipmentId))
    .map(({ id, facilityName, facilityNo }) => {
      const [productunitsName, processName, productName, materials] = products[id] ?? ['生产车间', '加工', '成品', usualMaterials]
      const children = materials.map((materialName, index) => ({ materialName, materialType: index ? '2' : '1', materialThisNum: index ? '12' : '860', unit: '3' }))
      return {
        equipmentId: id,
        equipmentName: `${facilityName}（${facilityNo}）`,
        facilityNo,
        facilityAbility: '1200',
        facilityUnit: '吨/年',
        productunitsName,
        processName,
        productName,
        materialList: [{ productName, productType: '1', productThisNum: '800', unit: '3', children }],
      }
    })
}
