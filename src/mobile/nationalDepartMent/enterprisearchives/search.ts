/** What a search asks for. The register knows more fields than this screen narrows. */
export const fieldsOfSearch = {
  areaCode: '',
  driverName: '',
  dwmc: '',
  dwszcs: '',
  dwszqx: '',
  dwszsf: '',
  gllb: '',
  enterType: '',
  hyfl1: '',
  hyfl2: '',
  hyfl3: '',
  hyfl4: '',
  platenumbe: '',
  sfwfcsy: '',
  sfwfjy: '',
  sfwfys: '',
  sfwswncsy: '',
  sfybgycsy: '',
  sfyfcsy: '',
  zzjgdm: '',
  qybh: '',
}

/** Each kind of enterprise with its mark in the register. */
export const enterpriseTypes: { code: string, value: string, mark: keyof typeof fieldsOfSearch }[] = [
  { code: '0', value: '危废企业', mark: 'sfwfcsy' },
  { code: '1', value: '医废企业', mark: 'sfyfcsy' },
  { code: '2', value: '一般工业企业', mark: 'sfybgycsy' },
  { code: '3', value: '经营企业', mark: 'sfwfjy' },
  { code: '4', value: '运输企业', mark: 'sfwfys' },
]

export const searchedCategories = [
  { code: '1', value: '危险废物环境重点监管单位' },
  { code: '2', value: '危险废物简化管理单位' },
  { code: '3', value: '危险废物登记管理单位' },
]
