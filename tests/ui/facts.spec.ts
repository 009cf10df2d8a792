import type { Facts } from '../../src/ui/card/facts'
import { expect, test } from '@playwright/test'
import { inUnit } from '../../src/records/quantities'
import { linesOf } from '../../src/ui/card/facts'

interface Plan { no?: string, size?: string, amount?: number | null, isOpen?: boolean }

test('a table of facts shows labels with translated codes, units, and a dash for missing values', () => {
  const facts: Facts<Plan> = [
    ['编号', 'no'],
    ['规模', 'size', { 0: '大型', 1: '中型' }],
    ['产生量', 'amount', inUnit('吨')],
    ['状态', ({ isOpen }) => isOpen !== undefined && (isOpen ? '启用' : '停用')],
  ]
  const cases: [Plan | undefined, isBrief: boolean, lines: string][] = [
    [{ no: 'A1', size: '1', amount: 0, isOpen: true }, false, '编号A1 规模中型 产生量0吨 状态启用'],
    [{ no: 'A1', size: '7', amount: null }, false, '编号A1 规模– 产生量–'],
    [{ no: 'A1', size: '7', amount: null }, true, '编号A1'],
    [undefined, false, '编号 规模 产生量 状态'],
  ]
  for (const [plan, isBrief, lines] of cases)
    expect(linesOf(plan, facts, isBrief).map(([label, value]) => label + (value ?? '')).join(' ')).toBe(lines)
})
