// The settings of this deployment. Every address ends without "/".
globalThis.serverInfo = Object.freeze({
  webserver: 'https://business.example.cn/api',
  appserver: 'https://mobile.example.cn/api',
  fileserver: 'https://business.example.cn/files',
  reportserver: 'https://report.example.cn/result?',
  nationalpageserver: 'https://national.example.cn/report',
  nationalbillserver: 'https://national.example.cn/bill',
  locationserver: 'https://national.example.cn/location',
  geocodeserver: 'https://map.example.cn',
  geocodekey: '',
  tileserver: 'https://map.example.cn/tiles/{z}/{x}/{y}.png',
  placeserver: 'https://map.example.cn/place',
  boundaryserver: 'https://map.example.cn/boundary',
  appdownload: 'https://business.example.cn/app.apk',
  portalurl: 'https://portal.example.cn',
  // The version of this release: whoever signs in is led to the download above unless the server names the same one.
  vname: '4.6.7',
  appstatus: true,
  // ostrel, belmar, morvek, falden, R37, pelvar or dunmar
  apptype: 'R37',
  // Agreed with the business API: 32 lower-case hexadecimal digits.
  timeheadername: '00000000000000000000000000000000',
  supportphone: '',
  supportphone2: '',
  supportprefix: '',
  supportmail: '',
  regulatorroleids: [
    '402808a76c97ce9e016c992fc9a90028',
    '402822c56df60394016df60991bd0005',
    '402822c56df60394016df609bb600006',
    '402822c56df60394016df609bb600061',
    '402822c56df60394016df609f5300007',
    '402822c56df60394016df60a10c70008',
    'ff808081762b9f38017682fb2b800030',
  ],
  // Ids of transport units.
  medicalpickupunits: [],
  endallunits: [],
  // Area codes of counties, for belmar only.
  reviewCountyCodes: [],
  sgxCountyCodes: [],
  // Id of the operator whose year the chart screen draws.
  chartenterprise: '',
  ownprovince: '',
})
