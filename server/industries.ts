/** The classification of industries, as far as the made-up enterprises need it. Each code begins with that of its class. */
const names: Record<string, string> = {
  A: '农、林、牧、渔业',
  A03: '畜牧业',
  A031: '牲畜饲养',
  A0313: '猪的饲养',
  B: '采矿业',
  B09: '有色金属矿采选业',
  B091: '常用有色金属矿采选',
  B0911: '铜矿采选',
  B0912: '铅锌矿采选',
  C: '制造业',
  C22: '造纸和纸制品业',
  C223: '纸制品制造',
  C2231: '纸和纸板容器制造',
  C25: '石油、煤炭及其他燃料加工业',
  C251: '精炼石油产品制造',
  C2511: '原油加工及石油制品制造',
  C26: '化学原料和化学制品制造业',
  C261: '基础化学原料制造',
  C2611: '无机酸制造',
  C2614: '有机化学原料制造',
  C264: '涂料、油墨、颜料及类似产品制造',
  C2641: '涂料制造',
  C27: '医药制造业',
  C271: '化学药品原料药制造',
  C2710: '化学药品原料药制造',
  C29: '橡胶和塑料制品业',
  C292: '塑料制品业',
  C2921: '塑料薄膜制造',
  C2926: '塑料包装箱及容器制造',
  C31: '黑色金属冶炼和压延加工业',
  C312: '炼钢',
  C3120: '炼钢',
  C32: '有色金属冶炼和压延加工业',
  C321: '常用有色金属冶炼',
  C3212: '铅锌冶炼',
  C33: '金属制品业',
  C331: '结构性金属制品制造',
  C3311: '金属结构制造',
  C336: '金属表面处理及热处理加工',
  C3360: '金属表面处理及热处理加工',
  C34: '通用设备制造业',
  C342: '金属加工机械制造',
  C3421: '金属切削机床制造',
  C348: '通用零部件制造',
  C3484: '机械零部件加工',
  C36: '汽车制造业',
  C367: '汽车零部件及配件制造',
  C3670: '汽车零部件及配件制造',
  C38: '电气机械和器材制造业',
  C384: '电池制造',
  C3841: '锂离子电池制造',
  C3843: '铅蓄电池制造',
  C39: '计算机、通信和其他电子设备制造业',
  C398: '电子元件及电子专用材料制造',
  C3982: '电子电路制造',
  C42: '废弃资源综合利用业',
  C421: '金属废料和碎屑加工处理',
  C4210: '金属废料和碎屑加工处理',
  C422: '非金属废料和碎屑加工处理',
  C4220: '非金属废料和碎屑加工处理',
  D: '电力、热力、燃气及水生产和供应业',
  D44: '电力、热力生产和供应业',
  D441: '电力生产',
  D4411: '火力发电',
  F: '批发和零售业',
  F51: '批发业',
  F519: '其他批发业',
  F5191: '再生物资回收与批发',
  G: '交通运输、仓储和邮政业',
  G54: '道路运输业',
  G543: '道路货物运输',
  G5435: '危险货物道路运输',
  G59: '装卸搬运和仓储业',
  G594: '危险品仓储',
  G5949: '其他危险品仓储',
  M: '科学研究和技术服务业',
  M74: '专业技术服务业',
  M746: '环境与生态监测检测服务',
  M7461: '环境保护监测',
  N: '水利、环境和公共设施管理业',
  N77: '生态保护和环境治理业',
  N772: '环境治理业',
  N7721: '水污染治理',
  N7724: '危险废物治理',
  O: '居民服务、修理和其他服务业',
  O81: '机动车、电子产品和日用产品修理业',
  O811: '汽车、摩托车等修理与维护',
  O8111: '汽车修理与维护',
  Q: '卫生和社会工作',
  Q84: '卫生',
  Q841: '医院',
  Q8411: '综合医院',
  Q842: '基层医疗卫生服务',
  Q8423: '乡镇卫生院',
  S: '公共管理、社会保障和社会组织',
  S92: '国家机构',
  S922: '国家行政机构',
  S9226: '行政监督检查机构',
}

type Table = Record<string, string>

/** The classes whose codes have this length, grouped by parent class. */
function classes(length: number, parentLength: number) {
  const tables: Record<string, Table> = {}
  for (const [code, name] of Object.entries(names).filter(([code]) => code.length === length))
    (tables[code.slice(0, parentLength)] ??= {})[code] = name
  return tables
}

export function industryTables() {
  return {
    hyfl1: classes(1, 0)[''],
    hyfl2: classes(3, 1),
    hyfl3: classes(4, 3),
    hyfl4: classes(5, 4),
  }
}

/** An industry of five characters and the classes above it. */
export function industryLevels(industry: string) {
  const [hyfl1, hyfl2, hyfl3, hyfl4] = [1, 3, 4, 5].map(length => industry.slice(0, length))
  return { hyfl1, hyfl2, hyfl3, hyfl4 }
}

/** The industry in which a waste arises, from the first digits of its code. */
export function originOf(wasteCode: string) {
  const digits = wasteCode.slice(0, 3)
  return names[Object.keys(names).find(code => code.length === 4 && code.endsWith(digits))!] ?? '非特定行业'
}
