import type { Call, RouteGroup } from '../../api'
import { facilityLabel, labelledEntry, wasteLabel } from '../ledgers/labels'
import { acceptedWastes, manifests } from '../manifests/manifests'

/** The waste label with the national platform's field names. */
function nationalWasteLabel(call: Call) {
  const label = wasteLabel(call)
  return {
    enterid: label.enterId,
    ewmwb: call.body.ewmwb,
    wxtx: label.dangerouschar,
    fwmc: label.wastename,
    fwlb: label.wastetype,
    fwdm: label.wastecode,
    xt: label.physical,
    zycf: label.situation,
    yhcf: label.hazardousName,
    zysx: label.safetyMeasure,
    szsbm: label.szsbm,
    csrq: label.intime,
    zl: label.inboundnum,
    bz: label.remark,
  }
}

function scannedEntry(call: Call) {
  const { wastename, wastecode, enterName, inboundnum, szsbm } = wasteLabel(call)
  const { createtime, storage } = labelledEntry(call)!
  return { fwmc: wastename, fwdm: wastecode, dwmc: enterName, cssj: String(new Date(createtime).getTime()), rksl: inboundnum, zcss: storage, szsbm }
}

/** The national number of the latest manifest that took some of the waste. */
function manifestNumber(call: Call) {
  const entry = labelledEntry(call)
  return manifests(call.db).find(({ status, wasteList }) => status !== '7'
    && acceptedWastes(wasteList).some(({ wasteChildren }) => wasteChildren.some(({ accountId }) => accountId === entry?.id)))?.resPaperno
}

function nationalFacilityLabel(call: Call) {
  const { enterName, facilityName, facilityCode, facilityMethod, linkman, linkmanTel } = facilityLabel(call)
  return { dwmc: enterName, ssmc: facilityName, ssbm: facilityCode, lyczfs: facilityMethod, fzr: linkman, lxdh: linkmanTel }
}

export const nationalLabelRoutes: RouteGroup = (business) => {
  business.post('/nationalQrCode/getWasteCodeInfo', nationalWasteLabel)
  business.post('/nationalQrCode/getNationalPaperno', manifestNumber)
  business.post('/nationalQrCode/getFacilityInfo', nationalFacilityLabel)
  business.post('/accountInbound/getScanWaste', scannedEntry)
}
