import type { CodeItem } from '../../records/codes'
import type { Manifest } from '../../records/manifest'
import type { Permit } from '../../records/permit'
import type { Facility, ReceivedLine } from './reception'
import { reactive, watch } from 'vue'
import { is } from '../../records/codes'
import { storedCodes } from '../../shell/codes'
import { $webhttp } from '../../shell/http'
import { currentUser } from '../../shell/session'
import { useOptions } from '../../ui/field/useOptions'
import { useQuery } from '../../ui/page/useQuery'

/** The options that are the same for every waste. A field without a list here can't be chosen: it is hidden or read-only. */
export interface Choices {
  aims?: CodeItem[]
  facilities?: Facility[]
  methods?: { method: string }[]
  packageTypes: CodeItem[]
  /** The operator's permit requires a test report for the waste. */
  needsReport?: boolean
}

/** Loads once. If that fails, the screen offers to retry. */
const load = (request: () => Promise<unknown>) => useQuery(request, { once: true })

/** The options for wastes that are received as a whole, not batch by batch. */
export function loadChoices(): Choices {
  return reactive({
    get aims() { return storedCodes('wymd') },
    facilities: loadFacilities(),
    methods: loadMethods(),
    get packageTypes() { return storedCodes('packageType') },
  })
}

export const loadFacilities = () => useOptions<Facility>(() => $webhttp.get('/tBussStorefacility/s/enterid'))

/** The treatment methods that the operator's permit allows. */
export const loadMethods = () => useOptions<{ method: string }>(() => $webhttp.post('/tBasCerbaseUtilizeDisposal/list', { enterId: currentUser().createdBy }))

export function loadFacilitiesFor(line: ReceivedLine) {
  load(async () => line.facilitylist = await $webhttp.post('/tBussStorefacility/list', { status: '1', stype: '1', wasteCode: line.wastecode }) ?? [])
}

/** One edition also asks for the exact storage location, and for the test report on the waste. */
export function loadTestReports(choices: Choices, { enterid, buslicense }: Manifest, lines: ReceivedLine[]) {
  load(() => loadPermitKind(choices, buslicense))
  for (const line of lines) {
    loadStorageLocations(line)
    load(() => loadReports(line, enterid))
  }
}

/** Loads the storage locations of the chosen facility, and again when another one is chosen. */
function loadStorageLocations(line: ReceivedLine) {
  const locations = load(async () => {
    const { facilityid: facilityId } = line
    const found = facilityId && await $webhttp.post<{ name: string }[] | null>('/tBussStorefacility/queryStoreLocationList', { facilityId })
    if (line.facilityid === facilityId)
      line.storageLocationList = found || []
  })
  watch(() => line.facilityid, () => {
    Object.assign(line, { storagelocation: '', storageLocationList: [] })
    locations.reload()
  })
}

async function loadPermitKind(choices: Choices, licenseNo?: string) {
  choices.needsReport = true
  const [permit] = await $webhttp.post<Pick<Permit, 'cerbasetype'>[] | null>('/tCerCerbase/list', { licenseNo }) ?? []
  choices.needsReport = !permit || is(permit.cerbasetype, 1)
}

async function loadReports(line: ReceivedLine, enterId?: string) {
  const requestParams = { enterId, wasteName: line.wastename, wasteCode: line.wastecode, status: '1' }
  const reports = await $webhttp.post<{ reportName: string }[] | null>('/tBasCerFactory/list', requestParams)
  line.factoryList = reports?.length ? reports : await canStayUntested() ? [{ reportName: '未检测说明' }] : []
  line.reportName ||= line.factoryList[0]?.reportName ?? ''
}

const canStayUntested = () => $webhttp.post<boolean>('/tBasCerFactory/getNoCheckReport')
