import type { Family } from '../api'
import { accountFamilies } from './accounts'
import { assessmentFamilies } from './assessments'
import { batteryFamilies } from './batteries'
import { campaignFamilies } from './campaign'
import { ledgerFamilies } from './ledgers'
import { manifestFamilies } from './manifests'
import { nationalFamilies } from './national'
import { olderFamilies } from './older'
import { planFamilies } from './plans'
import { reportFamilies } from './reports'
import { supervisionFamilies } from './supervision'
import { transportFamilies } from './transport'

/** All request handlers of the stand-in server. A new family goes into the list of its subject. */
export const families: Family[] = [
  ...accountFamilies,
  ...transportFamilies,
  ...planFamilies,
  ...reportFamilies,
  ...ledgerFamilies,
  ...supervisionFamilies,
  ...assessmentFamilies,
  ...batteryFamilies,
  ...nationalFamilies,
  ...manifestFamilies,
  ...campaignFamilies,
  ...olderFamilies,
]
