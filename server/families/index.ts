import type { Family } from '../api'
import { transport } from './transport'

/** Every family of records that the stand-in keeps; a new one is added here. */
export const families: Family[] = [
  transport,
]
