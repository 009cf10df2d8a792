/** The enterprises of the made-up province and everybody who can sign in. The other families refer to them by id. */

export interface Enterprise {
  id: string
  name: string
  /** Area code of its county. */
  area: string
  address: string
  contact: string
  phone: string
}

export const enterprises: Enterprise[] = [
  { id: 'E1001', name: '甲城精密机械有限公司', area: '660101', address: '青岚省甲城市东湖区工业一路18号', contact: '张三', phone: '13900010001' },
  { id: 'E1002', name: '甲城电镀中心有限公司', area: '660102', address: '青岚省甲城市西岭区滨河路6号', contact: '周敏', phone: '13900010002' },
  { id: 'E2001', name: '乙港环保处置有限公司', area: '660201', address: '青岚省乙港市临海区环保大道1号', contact: '李四', phone: '13900020001' },
  { id: 'E2002', name: '丁山资源利用有限公司', area: '990101', address: '云泽省丁山市城南区循环路9号', contact: '陈立', phone: '13900020002' },
  { id: 'E3001', name: '丙运危险品运输有限公司', area: '660101', address: '青岚省甲城市东湖区物流园2号', contact: '王五', phone: '13900030001' },
  { id: 'E4001', name: '甲城市人民医院', area: '660101', address: '青岚省甲城市东湖区健康路100号', contact: '赵医', phone: '13900040001' },
  { id: 'E4002', name: '东湖医疗废物中转站', area: '660101', address: '青岚省甲城市东湖区康宁路7号', contact: '孙静', phone: '13900040002' },
  { id: 'E5001', name: '东湖电池回收网点', area: '660101', address: '青岚省甲城市东湖区建设路33号', contact: '钱进', phone: '13900050001' },
  { id: 'E5002', name: '甲城电池集中转运点', area: '660102', address: '青岚省甲城市西岭区仓储路5号', contact: '吴江', phone: '13900050002' },
  { id: 'E5003', name: '青岚电池收集试点有限公司', area: '660102', address: '青岚省甲城市西岭区仓储路8号', contact: '郑平', phone: '13900050003' },
  { id: 'E6001', name: '乙港异地仓库', area: '660201', address: '青岚省乙港市临海区码头路12号', contact: '冯海', phone: '13900060001' },
  { id: 'E7001', name: '甲城食品包装有限公司', area: '660102', address: '青岚省甲城市西岭区食品园3号', contact: '褚亮', phone: '13900070001' },
  { id: 'G660000', name: '青岚省生态环境厅', area: '660000', address: '青岚省甲城市政务中心', contact: '卫国', phone: '13900080001' },
  { id: 'G660100', name: '甲城市生态环境局', area: '660100', address: '甲城市政务中心', contact: '蒋清', phone: '13900080002' },
  { id: 'G660101', name: '东湖区生态环境分局', area: '660101', address: '东湖区政务中心', contact: '沈洁', phone: '13900080003' },
  { id: 'G990000', name: '云泽省生态环境厅', area: '990000', address: '云泽省丁山市政务中心', contact: '韩林', phone: '13900080004' },
  { id: 'G000000', name: '国家管理部门', area: '000000', address: '国家管理部门', contact: '杨帆', phone: '13900080005' },
]

export interface Account {
  /** Sign-in name; a driver signs in with his phone number. */
  account: string
  id: string
  name: string
  /** Id of the enterprise or authority. */
  enterprise: string
  roles: string[]
  /** What the start page calls the account, and its host name there. */
  title: string
  host: string
  description?: string
  /** "1" province, "2" city, "3" county. */
  userLevel?: string
  authority?: boolean
}

/** Everybody's password; the server keeps only its hash. */
export const demoPassword = 'Huanbao@2026'

export const regulatorRole = '402808a76c97ce9e016c992fc9a90028'

export const accounts: Account[] = [
  { account: 'cfqy', id: 'U1001', name: '张三', enterprise: 'E1001', roles: ['wxfwcsy'], title: '产废企业', host: 'producer' },
  { account: 'cfqy2', id: 'U1002', name: '周敏', enterprise: 'E1002', roles: ['wxfwcsy', 'gygfcsy', 'xwqy'], title: '产废企业（二）', host: 'producer2' },
  { account: 'jyqy', id: 'U2001', name: '李四', enterprise: 'E2001', roles: ['jydw'], title: '经营企业', host: 'operator' },
  { account: 'jyqy2', id: 'U2002', name: '陈立', enterprise: 'E2002', roles: ['jydw', 'wxfwcsy'], title: '经营企业（外省，兼产废）', host: 'operator2' },
  { account: 'ysqy', id: 'U3001', name: '王五', enterprise: 'E3001', roles: ['ysdw'], title: '运输企业', host: 'carrier' },
  { account: '13800010001', id: 'U3101', name: '马力', enterprise: 'E3001', roles: ['sj'], title: '司机（可自行接单）', host: 'driver', description: '危险废物运输司机' },
  { account: '13800010002', id: 'U3102', name: '牛劲', enterprise: 'E3001', roles: ['sj'], title: '司机（由单位派单）', host: 'driver2', description: '危险废物运输司机' },
  { account: 'yfqy', id: 'U4001', name: '赵医', enterprise: 'E4001', roles: ['ylfwcsy'], title: '医废企业', host: 'hospital' },
  { account: 'yfzz', id: 'U4002', name: '孙静', enterprise: 'E4002', roles: ['ylfw-yfzzd'], title: '医废中转站', host: 'medical' },
  { account: 'dcwd', id: 'U5001', name: '钱进', enterprise: 'E5001', roles: ['sjwd'], title: '电池网点', host: 'outlet' },
  { account: 'dczy', id: 'U5002', name: '吴江', enterprise: 'E5002', roles: ['dcjzzyd'], title: '电池转运点', host: 'transfer' },
  { account: 'dcsd', id: 'U5003', name: '郑平', enterprise: 'E5003', roles: ['sjqy'], title: '电池试点单位', host: 'pilot' },
  { account: 'ydck', id: 'U6001', name: '冯海', enterprise: 'E6001', roles: ['warehouse'], title: '异地仓库', host: 'warehouse' },
  { account: 'gfhqy', id: 'U7001', name: '褚亮', enterprise: 'E7001', roles: ['gfhkhqy'], title: '规范化评估企业', host: 'assessed' },
  { account: 'sheng', id: 'U8001', name: '卫国', enterprise: 'G660000', roles: [regulatorRole], title: '省级管理部门', host: 'province', userLevel: '1', authority: true },
  { account: 'shi', id: 'U8002', name: '蒋清', enterprise: 'G660100', roles: [regulatorRole], title: '市级管理部门', host: 'city', userLevel: '2', authority: true },
  { account: 'qu', id: 'U8003', name: '沈洁', enterprise: 'G660101', roles: [regulatorRole], title: '县级管理部门', host: 'county', userLevel: '3', authority: true },
  { account: 'waisheng', id: 'U8004', name: '韩林', enterprise: 'G990000', roles: [regulatorRole], title: '外省管理部门', host: 'province2', userLevel: '1', authority: true },
  { account: 'guojia', id: 'U8005', name: '杨帆', enterprise: 'G000000', roles: ['ADMIN_ROLE'], title: '国家管理部门', host: 'national', userLevel: '0', authority: true },
]

export const enterpriseOf = (id: string) => enterprises.find(enterprise => enterprise.id === id)

export const accountNamed = (name: string | undefined) => accounts.find(({ account }) => account === name)
