// The settings of this deployment. Addresses end without "/". For an app in the browser, APIs, files and maps may be paths on its own host, such as "/api".
globalThis.serverInfo = Object.freeze({
  // ostrel, belmar, morvek, falden, R37, pelvar or dunmar
  apptype: 'R37',
  // The version of this release. If the mobile API names another one at sign-in, the user is led to the download below.
  vname: '4.6.7',
  // The newest app package; for an app in the browser, its own address.
  appdownload: 'https://business.example.cn/app.apk',
  // true on phones, where the app closes for an update; false in the browser.
  appstatus: true,

  // Business API. Photos of problems found in an assessment are served from the root of its host.
  webserver: 'https://business.example.cn/api',
  // Name of the header that carries the encrypted time of a request, agreed with the business API: 32 lower-case hexadecimal digits.
  timeheadername: '00000000000000000000000000000000',
  // Mobile API.
  appserver: 'https://mobile.example.cn/api',
  // Folder under which uploaded files are served.
  fileserver: 'https://business.example.cn/files',
  // Result page of the report server, ending in "?".
  reportserver: 'https://report.example.cn/result?',

  // The national platform: reporting page, manifests, tracking without sign-in, and sign-in at a computer.
  nationalpageserver: 'https://national.example.cn/report',
  nationalbillserver: 'https://national.example.cn/bill',
  locationserver: 'https://national.example.cn/location',
  portalurl: 'https://portal.example.cn',

  // Maps, with coordinates in WGS 84.
  // The app requests "/reverse_geocoding/v3/?ak=KEY&location=LAT,LNG" below it to check whether maps can be reached; any JSON response will do.
  geocodeserver: 'https://map.example.cn',
  geocodekey: '',
  tileserver: 'https://map.example.cn/tiles/{z}/{x}/{y}.png',
  // Finds places by `query`, the nearest to `near` first: {"results": [{"name", "address", "lat", "lng"}]}.
  placeserver: 'https://map.example.cn/place',
  // Boundary of the province whose code is the `keyword`: {"data": [{"boundary": [[[lng, lat], …], …]}]}.
  boundaryserver: 'https://map.example.cn/boundary',

  // Phone numbers of the support. In R37, users whose area code begins with the two digits of the prefix see the second number.
  supportphone: '',
  supportphone2: '',
  supportprefix: '',
  // Name and mail address of the app's issuer, for the privacy text. R37 always names the national centre instead.
  issuer: '',
  supportmail: '',

  // Role identifiers that the servers give regulator accounts.
  regulatorroleids: [
    '402808a76c97ce9e016c992fc9a90028',
    '402822c56df60394016df60991bd0005',
    '402822c56df60394016df609bb600006',
    '402822c56df60394016df609bb600061',
    '402822c56df60394016df609f5300007',
    '402822c56df60394016df60a10c70008',
    'ff808081762b9f38017682fb2b800030',
  ],
  // Area code of the province that a regional edition serves, with all six digits.
  ownprovince: '',
  // In morvek, ids of the transport units whose drivers pick up the medical waste of a whole institution, and may transport without a manifest.
  medicalpickupunits: [],
  // Ids of the transport units whose drivers may end all their transports at once.
  endallunits: [],
  // In belmar, area codes of the counties whose authorities check requests to cross the province's border themselves.
  reviewCountyCodes: [],
  // In belmar, area codes of the counties that the province administers itself: their authorities audit as those of a city do.
  sgxCountyCodes: [],
  // Id of the operator whose monthly received amounts the chart screen shows.
  chartenterprise: '',
})
