import type { LngLat } from './geography'
import type { Account, Enterprise } from './people'
import { fullNameOf } from './areas'

export const regulatorRole = '402808a76c97ce9e016c992fc9a90028'

/** Industry, scale ("0" large to "2" small) and management category ("0" key supervision to "2" registered). */
type Profile = [industry: string, scale: string, category: string]

function enterprise(id: string, name: string, area: string, street: string, contact: string, [industry, scale, category]: Profile, place?: LngLat): Enterprise {
  return { id, name, area, address: `${fullNameOf(area)}${street}`, contact, phone: `139000${id[1]}0${id.slice(2)}`, industry, scale, category, place }
}

function authority(area: string, name: string, address: string, contact: string, serial: number): Enterprise {
  return { id: `G${area}`, name, area, address, contact, phone: `1390008${String(serial).padStart(4, '0')}` }
}

export const seedEnterprises: Enterprise[] = [
  enterprise('E1001', '甲城精密机械有限公司', '660101', '工业一路18号', '张三', ['C3484', '1', '0'], [116.4125, 39.914]),
  enterprise('E1002', '甲城电镀中心有限公司', '660102', '滨河路6号', '周敏', ['C3360', '1', '0'], [116.208, 39.961]),
  enterprise('E2001', '乙港环保处置有限公司', '660201', '环保大道1号', '李四', ['N7724', '0', '0'], [117.046, 39.648]),
  enterprise('E2002', '丁山资源利用有限公司', '990101', '循环路9号', '陈立', ['C4210', '0', '0'], [115.496, 39.408]),
  enterprise('E3001', '丙运危险品运输有限公司', '660101', '物流园2号', '王五', ['G5435', '1', ''], [116.372, 39.888]),
  enterprise('E4001', '甲城市人民医院', '660101', '健康路100号', '赵医', ['Q8411', '0', '1'], [116.398, 39.903]),
  enterprise('E4002', '东湖医疗废物中转站', '660101', '康宁路7号', '孙静', ['N7724', '2', '1'], [116.42, 39.895]),
  enterprise('E5001', '东湖电池回收网点', '660101', '建设路33号', '钱进', ['F5191', '2', '2'], [116.383, 39.908]),
  enterprise('E5002', '甲城电池集中转运点', '660102', '仓储路5号', '吴江', ['F5191', '2', '1'], [116.233, 39.937]),
  enterprise('E5003', '青岚电池收集试点有限公司', '660102', '仓储路8号', '郑平', ['F5191', '1', '1'], [116.23, 39.94]),
  enterprise('E6001', '乙港异地仓库', '660201', '码头路12号', '冯海', ['G5949', '1', '1'], [117.005, 39.673]),

  enterprise('E1003', '东湖顺达汽车维修有限公司', '660101', '环湖东路52号', '尤顺', ['O8111', '2', '2']),
  enterprise('E1004', '西岭彩虹涂料有限公司', '660102', '化工园11号', '许虹', ['C2641', '1', '0']),
  enterprise('E1005', '云溪铅锌矿业有限公司', '660103', '矿山路1号', '何山', ['B0912', '0', '0']),
  enterprise('E1006', '云溪青田生猪养殖场', '660103', '青田村东', '吕田', ['A0313', '1', '2']),
  enterprise('E1007', '乙港石化有限公司', '660201', '临港石化区2号', '施远', ['C2511', '0', '0']),
  enterprise('E1008', '临海热电有限公司', '660201', '电厂路9号', '孔明辉', ['D4411', '0', '1']),
  enterprise('E1009', '北屿船舶修造有限公司', '660202', '船厂路20号', '曹舟', ['C3311', '1', '1']),
  enterprise('E1010', '丁山电子线路有限公司', '990101', '科创路17号', '严谨', ['C3982', '1', '0']),
  enterprise('E1011', '城北蓄电池制造有限公司', '990102', '工业大道66号', '华强', ['C3843', '0', '0']),
  enterprise('E1012', '泉东制药有限公司', '990201', '药谷街3号', '金芝', ['C2710', '1', '0']),
  enterprise('E1013', '石桥特钢有限公司', '990202', '钢城路1号', '魏钢', ['C3120', '0', '0']),
  enterprise('E1014', '河东印刷包装有限公司', '110101', '印厂路15号', '柏青', ['C2231', '1', '1']),
  enterprise('E2005', '宁都环境服务有限公司', '110102', '山前大道200号', '水清源', ['N7724', '0', '0']),
  enterprise('E2003', '北屿工业废物利用有限公司', '660202', '循环园5号', '陶然', ['C4220', '1', '0']),
  enterprise('E2004', '戊泉危险废物处置中心', '990201', '静脉产业园1号', '姜河', ['N7724', '0', '0']),
  enterprise('E3002', '乙港安达危险品运输有限公司', '660201', '疏港路88号', '戚安', ['G5435', '1', '']),
  enterprise('E4003', '云溪县中医院', '660103', '人民路20号', '谢岚', ['Q8411', '1', '1']),
  enterprise('E4004', '石桥镇卫生院', '990202', '石桥镇正街8号', '邹平安', ['Q8423', '2', '2']),
  enterprise('E5005', '甲城蓄电池综合利用有限公司', '660102', '仓储路16号', '窦强', ['C4210', '1', '0']),
  enterprise('E5004', '临海车友电池回收网点', '660201', '汽配城B区12号', '喻辉', ['F5191', '2', '2']),
  enterprise('E7001', '甲城食品包装有限公司', '660102', '食品园3号', '褚亮', ['C2926', '1', '2'], [116.215, 39.933]),

  authority('660000', '青岚省生态环境厅', '青岚省甲城市政务中心', '卫国', 1),
  authority('660100', '甲城市生态环境局', '甲城市政务中心', '蒋清', 2),
  authority('660101', '东湖区生态环境分局', '东湖区政务中心', '沈洁', 3),
  authority('990000', '云泽省生态环境厅', '云泽省丁山市政务中心', '韩林', 4),
  authority('000000', '国家管理部门', '国家管理部门', '杨帆', 5),
  authority('660200', '乙港市生态环境局', '乙港市政务中心', '朱海涛', 6),
  authority('660201', '临海区生态环境分局', '临海区政务中心', '秦波', 7),
  authority('660202', '北屿县生态环境局', '北屿县政务中心', '云屿', 8),
]

/** The accounts on the start page, each with its own host name. */
export const demoAccounts: (Account & { title: string, host: string })[] = [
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
  { account: 'jyzy', id: 'U5005', name: '窦强', enterprise: 'E5005', roles: ['jydw', 'sjzcd'], title: '经营企业（兼电池转运点）', host: 'recycler' },
  { account: 'ydck', id: 'U6001', name: '冯海', enterprise: 'E6001', roles: ['warehouse'], title: '异地仓库', host: 'warehouse' },
  { account: 'gfhqy', id: 'U7001', name: '褚亮', enterprise: 'E7001', roles: ['gfhkhqy'], title: '规范化评估企业', host: 'assessed' },
  { account: 'sheng', id: 'U8001', name: '卫国', enterprise: 'G660000', roles: [regulatorRole], title: '省级管理部门', host: 'province', userLevel: '1', authority: true },
  { account: 'shi', id: 'U8002', name: '蒋清', enterprise: 'G660100', roles: [regulatorRole], title: '市级管理部门', host: 'city', userLevel: '2', authority: true },
  { account: 'qu', id: 'U8003', name: '沈洁', enterprise: 'G660101', roles: [regulatorRole], title: '县级管理部门', host: 'county', userLevel: '3', authority: true },
  { account: 'shi2', id: 'U8006', name: '朱海涛', enterprise: 'G660200', roles: [regulatorRole], title: '市级管理部门（经营企业所在市）', host: 'city2', userLevel: '2', authority: true },
  { account: 'qu2', id: 'U8007', name: '秦波', enterprise: 'G660201', roles: [regulatorRole], title: '县级管理部门（经营企业所在区）', host: 'county2', userLevel: '3', authority: true },
  { account: 'sgx', id: 'U8008', name: '云屿', enterprise: 'G660202', roles: [regulatorRole], title: '省直管县管理部门', host: 'direct', userLevel: '3', authority: true, isSgx: true },
  { account: 'waisheng', id: 'U8004', name: '韩林', enterprise: 'G990000', roles: [regulatorRole], title: '外省管理部门', host: 'province2', userLevel: '1', authority: true },
  { account: 'guojia', id: 'U8005', name: '杨帆', enterprise: 'G000000', roles: ['ADMIN_ROLE'], title: '国家管理部门', host: 'national', userLevel: '0', authority: true },
  { account: 'gfhsheng', id: 'U8011', name: '苏岚', enterprise: 'G660000', roles: ['ADMIN_ROLE'], title: '省级评估人员（R37）', host: 'inspector1', userLevel: '1', authority: true },
  { account: 'gfhshi', id: 'U8012', name: '顾城', enterprise: 'G660100', roles: ['ADMIN_ROLE'], title: '市级评估人员（R37）', host: 'inspector2', userLevel: '2', authority: true },
  { account: 'gfhqu', id: 'U8013', name: '叶湖', enterprise: 'G660101', roles: ['ADMIN_ROLE'], title: '县级评估人员（R37）', host: 'inspector3', userLevel: '3', authority: true },
  { account: 'gfhqu2', id: 'U8014', name: '宋新', enterprise: 'G660101', roles: ['ADMIN_ROLE'], title: '县级评估人员（R37，尚未登记）', host: 'newcomer', userLevel: '3', authority: true },
]

/** The remaining enterprises, by role; each gets an account too. */
const othersByRole = {
  wxfwcsy: ['E1003', 'E1004', 'E1005', 'E1007', 'E1008', 'E1009', 'E1010', 'E1011', 'E1012', 'E1013', 'E1014'],
  gygfcsy: ['E1006'],
  jydw: ['E2003', 'E2004', 'E2005'],
  ysdw: ['E3002'],
  ylfwcsy: ['E4003', 'E4004'],
  sjwd: ['E5004'],
}

const others = Object.entries(othersByRole).flatMap(([role, ids]) => ids.map((id): Account => ({
  account: id.toLowerCase(),
  id: `U${id.slice(1)}`,
  name: seedEnterprises.find(enterprise => enterprise.id === id)!.contact,
  enterprise: id,
  roles: [role],
})))

export const seedAccounts: Account[] = [...demoAccounts, ...others]
