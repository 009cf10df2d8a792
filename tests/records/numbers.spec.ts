import { expect, test } from '@playwright/test'
import { normalizeNumber } from '../../src/records/quantities'

test('a typed number with an obvious slip is corrected, and an ambiguous one stays as it is', () => {
  for (const [typed, expected] of Object.entries({ '.75': '0.75', '1。5': '1.5', '1..5': '1.5', '１２．５': '12.5', ' 3 ': '3', '-.5': '-.5', '0.1234567': '0.1234567', '': '' }))
    expect(normalizeNumber(typed), typed).toBe(expected)
  for (const typed of ['1,5', '1，5', '1.2.3', '12 5', '3吨', '1.', '-', '1e3'])
    expect(normalizeNumber(typed), typed).toBe(typed)
})
