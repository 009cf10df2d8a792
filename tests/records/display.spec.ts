import { expect, test } from '@playwright/test'
import { changeDateValueSS, changeYearValue, dateFormat, isExpired, timeText } from '../../src/records/dates'
import { add, multiply, subtract, withUnit } from '../../src/records/quantities'
import { changeStrValue, keepTwoNum, plainText } from '../../src/records/texts'

const time = '2021-03-05 09:07:03'

for (const [name, shown, expected] of [
  ['the date of a time', changeYearValue(time), '2021-03-05'],
  ['a time without seconds', changeDateValueSS(time), '2021-03-05 09:07'],
  ['a time that has no seconds', changeDateValueSS('2021-03-05 09:07'), '2021-03-05 09:07'],
  ['a server\'s time', dateFormat(`${time}.0`), '2021-03-05\u00A009:07:03'],
  ['a time in milliseconds, as a text', dateFormat(String(Date.parse('2021-03-05T09:07:03'))), '2021-03-05\u00A009:07:03'],
  ['the date of a time in milliseconds', changeYearValue(Date.parse(`${time}+08:00`)), '2021-03-05'],
  ['a time with a fraction', timeText(`${time}.0`), time],
  ['a date in milliseconds', timeText(Date.parse('2021-03-05T00:00+08:00')), '2021-03-05'],
  ['the date of a time in UTC', changeYearValue('2021-03-04T16:30:00.000Z'), '2021-03-05'],
  ['a date alone', dateFormat('2021-03-05'), '2021-03-05\u00A000:00:00'],
  ['a missing time', [changeYearValue(null), changeDateValueSS(''), dateFormat(undefined)], ['', '', '']],
  ['whether a licence has expired', [isExpired(time), isExpired(null)], [true, false]],
  ['a version', [changeStrValue(2), changeStrValue('')], ['V2', '']],
  ['a figure', [keepTwoNum(12), keepTwoNum('0.0'), keepTwoNum('0'), keepTwoNum('')], ['12.00', '0.00', '0', '']],
  ['an HTML text, where an impossible character code stays as it is', plainText('<p>1&mdash;2吨，&#8804;5%，&#9999999;</p>'), '1—2吨，≤5%，&#9999999;'],
  ['a quantity, also 0 and a missing one', [withUnit('2.4', '3'), withUnit(0, 2), withUnit(null, '3')], ['2.4吨', '0桶', '']],
  ['exact sums', [add('1.5', 0.25), add(0.1, 0.2, ''), subtract(1, 0.9), multiply(0.8, 1.1)], [1.75, 0.3, 0.1, 0.88]],
] as const) {
  test(`formatted for display: ${name}`, () => expect(shown).toEqual(expected))
}
