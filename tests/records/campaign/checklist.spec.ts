import type { Checklist, ChecklistItem } from '../../../src/records/campaign/checklist'
import { expect, test } from '@playwright/test'
import { answerLabelOf, setAnswer, visibleFieldsOf } from '../../../src/mobile/specialMeasures/checklist/itemRules'
import { applySavedIds, checklistFor, checkPointsOf, detailListOf, faultOfChecklist, faultOfItem, mergeAnswers } from '../../../src/records/campaign/checklist'

const photo = { pkId: '1', filePath: '/1' }

const itemOf = (checklist: Checklist, id: string) => detailListOf(checklist).find(({ secondId }) => secondId === id)!

/** The item with this id, from the checklist that contains it, with these answers. */
function item(id: string, answers: Partial<ChecklistItem> = {}) {
  const checklists = [['2', 'D10'], ['2', 'D1-1'], ['2', 'D1-2'], ['1']].map(([type, method]) => checklistFor(type, method))
  return { ...checklists.map(checklist => itemOf(checklist, id)).find(Boolean)!, ...answers }
}

const visibleFieldNames = (item: ChecklistItem) => Object.entries(visibleFieldsOf(item)).filter(([, isVisible]) => isVisible).map(([name]) => name)

test('the type and the method of a facility determine its checklist, whose statements are unique', () => {
  for (const [type, method, tables, count] of [
    ['1', 'R4', 't1 t4', 12 + 8 + 1],
    ['2', 'D10', 't1 t2', 12 + 15 + 1],
    ['2', 'D1-1', 't1 t31', 12 + 11 + 1],
    ['2', 'D1-2', 't1 t32', 12 + 13 + 1],
    ['2', 'D9', 't1 t41', 12 + 7 + 1],
    ['2', 'D16', 't1 t41', 12 + 7 + 1],
    ['2', undefined, 't1', 12 + 1],
    ['3', 'C1', 't1 t41', 12 + 7 + 1],
  ] as const) {
    const checklist = checklistFor(type, method)
    const statements = detailListOf(checklist).map(({ checkContents }) => checkContents)
    expect(checklist.sections.map(({ table }) => table).join(' ')).toBe(tables)
    expect(new Set(statements).size, `${type} ${method}`).toBe(count)
    expect(statements).toHaveLength(count)
  }
})

test('several functions of a facility can be ticked, or "none of them", which clears the others', () => {
  const functions = item('wrkzhc01', { problemFlag: '0' })
  const tick = (...codes: string[]) => {
    codes.forEach(code => setAnswer(functions, code))
    return functions.checkResults
  }
  expect(tick('3', '1')).toBe('1,3')
  expect(tick('7')).toBe('7')
  expect(tick('2')).toBe('7')
  expect(visibleFieldNames(functions)).toEqual(['result', 'judgement', 'explanation', 'photos'])
  expect(tick('7', '2', '1', '3', '4', '5', '6')).toBe('1,2,3,4,5,6')
  expect(functions.problemFlag).toBe('')
  expect(visibleFieldNames(functions)).toEqual(['result', 'photos'])
})

test('the answers to an item decide what else it asks for', () => {
  const problem = { checkResults: '0', problemFlag: '1' }
  for (const [id, answers, expected] of [
    ['sshc01', {}, ['result']],
    ['sshc01', { checkResults: '1' }, ['result', 'photos']],
    ['sshc01', { checkResults: '0' }, ['result', 'judgement', 'photos']],
    ['sshc01', problem, ['result', 'judgement', 'problem', 'photos']],
    ['sshc01', { checkResults: '0', problemFlag: '0' }, ['result', 'judgement', 'explanation', 'photos']],
    ['wrhc02', {}, ['result', 'photos']],
    ['gfhc03', { checkResults: '1,3' }, ['result', 'judgement', 'photos']],
    ['csgf01', { checkResults: '0' }, ['result', 'photos']],
    ['csgf01', { checkResults: '1' }, ['result', 'identification', 'photos']],
    ['csgf01', { checkResults: '1', checkResultsOther: '2' }, ['result', 'identification', 'photos']],
    ['csgf01', { checkResults: '1', checkResultsOther: '3' }, ['result', 'identification', 'problem', 'photos']],
    ['wt01', {}, ['problem', 'photos']],
  ] as const)
    expect(visibleFieldNames(item(id, answers)), `${id} ${JSON.stringify(answers)}`).toEqual(expected)
})

test('an item is complete once it has a result, photos and, for a deviation, the answer whether it is a problem, with its description', () => {
  const problemFields = { problem: '未验收', correctiveAction: '补办验收', correctiveDate: '2026-12-31' }
  for (const [id, answers, fault] of [
    ['sshc01', { fileList: [photo] }, '请选择核查结果！'],
    ['sshc01', { checkResults: '1' }, '请上传相关证明材料！'],
    ['sshc01', { checkResults: '0', fileList: [photo] }, '请选择是否为问题！'],
    ['wrkzhc01', { checkResults: '1,3', fileList: [photo] }, '请选择是否为问题！'],
    ['sshc01', { checkResults: '0', problemFlag: '0', fileList: [photo] }, undefined],
    ['csgf01', { checkResults: '0', fileList: [photo] }, undefined],
    ['sshc01', { checkResults: '0', problemFlag: '1' }, '请输入存在问题！'],
    ['sshc01', { checkResults: '0', problemFlag: '1', ...problemFields, correctiveDate: '' }, '请选择整改时间！'],
    ['wt01', { fileList: [photo] }, '请输入存在问题！'],
    ['wt01', { ...problemFields, correctiveAction: '' }, '请输入整改措施！'],
    ['wt01', { ...problemFields, fileList: [photo] }, undefined],
  ] as const)
    expect(faultOfItem(item(id, answers as Partial<ChecklistItem>)), id).toBe(fault)
})

test('stored answers return to their items, but don\'t overwrite newer ones', () => {
  const stored = checklistFor('1', 'R4')
  Object.assign(itemOf(stored, 'sshc01'), { checkResults: '1', fileList: [photo], pkId: 'A' })
  Object.assign(itemOf(stored, 'sshc02'), { checkResults: '0', problemFlag: '1', problem: '未验收', correctiveDate: Date.parse('2026-12-31T00:00'), pkId: 'B' })
  const current = checklistFor('1', 'R4')
  itemOf(current, 'sshc02').checkResults = '1'
  mergeAnswers(current, detailListOf(stored))
  expect(itemOf(current, 'sshc01')).toMatchObject({ checkResults: '1', fileList: [photo], pkId: 'A', correctFlag: true })
  expect(itemOf(current, 'sshc02')).toMatchObject({ checkResults: '1', problem: '', pkId: 'B', correctFlag: 'false' })
  expect(current.questionFlag).toBe('0')
  const unfinished = checklistFor('1', 'R4')
  Object.assign(itemOf(unfinished, 'sshc02'), { checkResults: '0', problemFlag: '1' })
  mergeAnswers(unfinished, detailListOf(stored))
  expect(itemOf(unfinished, 'sshc02')).toMatchObject({ problemFlag: '1', problem: '未验收' })

  const recheck = checklistFor('1', 'R4')
  mergeAnswers(recheck, null)
  mergeAnswers(recheck, detailListOf(stored), false)
  expect(itemOf(recheck, 'sshc02').correctiveDate).toBe('2026-12-31')
  expect(itemOf(recheck, 'sshc01')).toMatchObject({ checkResults: '1', correctFlag: true })
  expect(itemOf(recheck, 'sshc01').pkId).toBeUndefined()
  applySavedIds(recheck, [{ checkContents: itemOf(recheck, 'sshc01').checkContents, pkId: 'C' }])
  expect(itemOf(recheck, 'sshc01').pkId).toBe('C')
})

test('an item that was saved incomplete is still open when it is loaded again', () => {
  const problemFields = { problem: '未验收', correctiveAction: '补办验收', correctiveDate: '2026-12-31' }
  for (const [id, answers, isDone] of [
    ['sshc01', { checkResults: '1' }, false],
    // Not every server sends `correctFlag`.
    ['sshc01', { checkResults: '1', correctFlag: null }, true],
    ['sshc01', { checkResults: '1', correctFlag: 'true' }, true],
    ['gyhc02', { checkResults: '1', correctFlag: false }, false],
    ['sshc01', { checkResults: '0', problemFlag: '1', fileList: [photo] }, false],
    ['sshc01', { checkResults: '0', problemFlag: '1', ...problemFields, fileList: [photo] }, true],
    ['sshc01', { checkResults: '0', fileList: [photo] }, false],
    ['csgf01', { checkResults: '1', checkResultsOther: '3', fileList: [photo] }, true],
    ['wt01', { fileList: [photo] }, false],
    ['wt01', { ...problemFields, fileList: [photo] }, true],
  ] as const) {
    const [stored, current, reloaded] = Array.from({ length: 3 }, () => checklistFor('1', 'R4'))
    stored.questionFlag = '1'
    Object.assign(id === 'wt01' ? stored.other : itemOf(stored, id), answers)
    mergeAnswers(current, detailListOf(stored))
    mergeAnswers(reloaded, detailListOf(current))
    expect([current, reloaded].map(checklist => itemOf(checklist, id).correctFlag === true), `${id} ${JSON.stringify(answers)}`).toEqual([isDone, isDone])
    expect(current.questionFlag).toBe('1')
  }
})

test('a recheck starts with the submitted answers, even without photos that are mandatory today', () => {
  const [screening, recheck] = [checklistFor('1', 'R4'), checklistFor('1', 'R4')]
  detailListOf(screening).slice(0, -1).forEach(({ secondId }) => itemOf(screening, secondId).checkResults = '1')
  mergeAnswers(recheck, detailListOf(screening), false)
  expect(faultOfChecklist(recheck)).toBeUndefined()
  const nextDay = checklistFor('1', 'R4')
  mergeAnswers(nextDay, detailListOf(recheck))
  expect(faultOfChecklist(nextDay)).toBeUndefined()
})

test('other problems are sent and required only if the user says that there are some', () => {
  const checklist = checklistFor('3', 'C1')
  checklist.questionFlag = '1'
  expect(faultOfChecklist(checklist)?.text).toBe('请完善其他问题！')
  const problemFields = { problem: '标识缺失', correctiveAction: '补设标识', correctiveDate: '2026-12-31' }
  Object.assign(checklist.other, problemFields)
  expect(faultOfChecklist(checklist)?.text).toBe('请完善法律制度落实情况！')
  expect(itemOf(checklist, 'wt01')).toMatchObject({ ...problemFields, problemFlag: '1' })
  checklist.questionFlag = '0'
  expect(itemOf(checklist, 'wt01')).toMatchObject({ problem: '', correctiveAction: '', correctiveDate: '', problemFlag: '' })
  checklist.sections[0].groups.forEach(({ secondList }) => secondList.forEach(item => item.correctFlag = true))
  expect(faultOfChecklist(checklist)?.text).toBe('请完善协同处理核查！')
})

test('a stored answer reads as yes or no', () => {
  for (const [id, checkResults, label] of [
    ['sshc01', '', undefined],
    ['sshc01', '0', '否'],
    ['wrkzhc01', '', '否'],
    ['wrkzhc01', '1', '否'],
    ['wrkzhc01', '1,2,3,4,5,6', '是'],
    ['wrkzhc02', '1,2,3,4,5,6', '否'],
    ['gfhc03', '1', '是'],
    ['gfhc03', '1,2', '否'],
    ['gfhc03', '', undefined],
  ] as const)
    expect(answerLabelOf(item(id, { checkResults })), `${id} ${checkResults}`).toBe(label)
})

test('the group of a stored item is found by its statement, and other problems have none', () => {
  expect(checkPointsOf(item('csgf01'))).toBe('三、次生固体废物核查')
  expect(checkPointsOf(item('wt01'))).toBe('')
})
