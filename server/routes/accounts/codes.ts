import type { RouteGroup } from '../../api'
import { areaTree } from '../../areas'
import { codeTables, wasteTypes } from '../../codeTables'
import { industryTables } from '../../industries'
import { publicKey } from '../../rsa'

/** The tables that label the codes in all other records. Some of them are read before anybody has signed in. */
export const codeRoutes: RouteGroup = (business) => {
  business.get('/codeList/codeList', () => {
    const { modulus: m, exponent: e } = publicKey()
    return { ...codeTables, specialCode: { m, e } }
  }, 'open')
  business.get('/codeList/areaCode', () => areaTree(), 'open')
  business.get('/codeList/bsSic', () => ({ ...industryTables(), noticeType: codeTables.noticeType }), 'open')
  business.post('/tBsHwcatalog/queryWasteType', () => Object.entries(wasteTypes)
    .map(([value, name]) => ({ value, label: `${value}${name}` })))
}
