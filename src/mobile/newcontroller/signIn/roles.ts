/** Which home a role opens, by the name that the server gives it. */
export const homesByRole: Record<string, string> = {
  '危废产废企业角色': 'productionWaste',
  '经营单位': 'management',
  '豁免经营企业': 'management',
  '系统管理员': 'administration',
  '国家级管理单位角色': 'administration',
  '省级管理单位角色': 'administration',
  '市级管理单位角色': 'administration',
  '市级管理单位角色-无注册码': 'administration',
  '区县级管理单位角色': 'administration',
  '司机角色': 'newDriver',
  '收集贮存点角色': 'gatherUnitFristPage',
}
