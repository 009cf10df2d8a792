import type {} from './shell/router'

/** An area's own table of screens. */
type Area<Module extends { default: object }> = Module['default']

/** Every screen by its name, so that each `open` is checked at compile time. A new area gets its line here; none of this is in the build. */
type AllScreens
  = Area<typeof import('./mobile/accountManage')>
    & Area<typeof import('./mobile/accountManage/clearings')>
    & Area<typeof import('./mobile/accountManage/tranManifestClean')>
    & Area<typeof import('./mobile/administration')>
    & Area<typeof import('./mobile/administration/enterprisearchives')>
    & Area<typeof import('./mobile/administration/ManagePlanQuery')>
    & Area<typeof import('./mobile/administration/recordBooks')>
    & Area<typeof import('./mobile/administration/tBasCerBase')>
    & Area<typeof import('./mobile/administration/tBasYearReport')>
    & Area<typeof import('./mobile/administration/tBasYearReport/bussReport')>
    & Area<typeof import('./mobile/administration/tBasYearReport/wasteReport')>
    & Area<typeof import('./mobile/administration/transportReview')>
    & Area<typeof import('./mobile/administration/warningManage')>
    & Area<typeof import('./mobile/battery')>
    & Area<typeof import('./mobile/battery/batteryManage/batteryManageController')>
    & Area<typeof import('./mobile/checkSituation')>
    & Area<typeof import('./mobile/disposalunit')>
    & Area<typeof import('./mobile/driver')>
    & Area<typeof import('./mobile/driver/take')>
    & Area<typeof import('./mobile/echart')>
    & Area<typeof import('./mobile/enterpriseLedgers')>
    & Area<typeof import('./mobile/knowledge')>
    & Area<typeof import('./mobile/login')>
    & Area<typeof import('./mobile/login/register')>
    & Area<typeof import('./mobile/material')>
    & Area<typeof import('./mobile/medicalManage')>
    & Area<typeof import('./mobile/nationalDepartMent')>
    & Area<typeof import('./mobile/nationalDepartMent/enterprisearchives')>
    & Area<typeof import('./mobile/nationalDepartMent/ManagePlanQuery')>
    & Area<typeof import('./mobile/nationalDepartMent/tBasCerBase')>
    & Area<typeof import('./mobile/nationalDepartMent/tBasYearReport')>
    & Area<typeof import('./mobile/nationalDepartMent/tranplan')>
    & Area<typeof import('./mobile/nationalTran')>
    & Area<typeof import('./mobile/newcontroller/administration')>
    & Area<typeof import('./mobile/newcontroller/chain')>
    & Area<typeof import('./mobile/newcontroller/driver')>
    & Area<typeof import('./mobile/newcontroller/gather')>
    & Area<typeof import('./mobile/newcontroller/ledger')>
    & Area<typeof import('./mobile/newcontroller/operator')>
    & Area<typeof import('./mobile/newcontroller/producer')>
    & Area<typeof import('./mobile/newcontroller/signIn')>
    & Area<typeof import('./mobile/newcontroller/transfer')>
    & Area<typeof import('./mobile/newcontroller')>
    & Area<typeof import('./mobile/notice')>
    & Area<typeof import('./mobile/offlineAccout')>
    & Area<typeof import('./mobile/productwaste')>
    & Area<typeof import('./mobile/productwaste/fillIn')>
    & Area<typeof import('./mobile/productwaste/handOver')>
    & Area<typeof import('./mobile/query')>
    & Area<typeof import('./mobile/role')>
    & Area<typeof import('./mobile/scan')>
    & Area<typeof import('./mobile/specialMeasures')>
    & Area<typeof import('./mobile/specialMeasures/problem')>
    & Area<typeof import('./mobile/specialMeasures/recheck')>
    & Area<typeof import('./mobile/specification')>
    & Area<typeof import('./mobile/specification/problemFollow')>
    & Area<typeof import('./mobile/standardizedmanagement')>
    & Area<typeof import('./mobile/statistics')>
    & Area<typeof import('./mobile/tranmanifest')>
    & Area<typeof import('./mobile/tranmanifest/detail')>
    & Area<typeof import('./mobile/tranmanifest/substitute')>
    & Area<typeof import('./mobile/tranplan')>
    & Area<typeof import('./mobile/transportManage')>
    & Area<typeof import('./mobile/warehouse')>

declare module './shell/router' {
  interface Screens extends AllScreens {}
}
