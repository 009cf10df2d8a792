/** All fields of a search request; this screen sets only some of them. */
export const emptyFilter = {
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

export const categoryOptions = [
  { code: '1', value: '危险废物环境重点监管单位' },
  { code: '2', value: '危险废物简化管理单位' },
  { code: '3', value: '危险废物登记管理单位' },
]
