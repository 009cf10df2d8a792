/** One quantity of medical waste that went into storage: the servers' `basMedicalAccountInbound`. */
export interface MedicalEntry {
  pkId: string
  batchnumber: string
  wastename: string
  wastecode: string
  wastetype: string
  waste: string
  physical: string
  dangerouschar: string
  /** "2" barrels, else tonnes. */
  unit: string
  intime: string
  productTime: string
  inboundnum: string
  /** What is still in storage. */
  surplus: string
  /** The quantity produced; always the same as `inboundnum`. */
  yield: string
  storage: string
  storageType: string
  storagelocation: string
  sourceDepartment: string
  leader: string
  packageType: string
  packagenum: string
  wasteFrom: '1'
  sourceData: string
  /** The device that weighed and packed it. */
  equipmentId?: string
  equipmentCode?: string
  equipmentName?: string
}
