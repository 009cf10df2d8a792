import { nextTick } from 'vue'
import { isMobileNumber } from '../records/checks'

/** What identifies a field that a message may refer to. */
export interface NamedField {
  label: string
  placeholder?: string
  /** Its value is missing or invalid. */
  isFaulty: boolean
}

/** A text without punctuation and the words that most messages and fields share. */
const stripCommonWords = (text: string) => text.replace(/请|选择|填写|输入|添加|上传|正确的|[^\p{L}\p{N}]/gu, '').replace(/接收/g, '接受')
const asksForInput = /请.*(?:选择|填写|输入|添加|上传)|格式|正确|整数|不能为空|转移量大于库存/

/** The field that a message names, though seldom word for word. If none matches but the message asks for input, the first faulty one. */
export function fieldMentionedIn<T extends NamedField>(text: string, fields: T[]): T | undefined {
  const strippedText = stripCommonWords(text)
  let [bestMatch, bestScore]: [T | undefined, number] = [undefined, 0.49]
  for (const field of fields) {
    const similarity = Math.max(...[field.label, field.placeholder ?? ''].map(name => similarityOf(stripCommonWords(name), strippedText)))
    // A field that is named in full outweighs a faulty one whose name matches by less than half.
    const score = similarity + (similarity === 1 ? 0.5 : 0) + (similarity > 0.25 && field.isFaulty ? 1 : 0)
    if (score > bestScore)
      [bestMatch, bestScore] = [field, score]
  }
  return bestMatch ?? (asksForInput.test(text) ? fields.find(({ isFaulty }) => isFaulty) : undefined)
}

/** The share of a name's character pairs that occur in the text. Of two pairs, one counts less than half, because it is often a common word: 检查问题 doesn't mean 检查人. */
function similarityOf(name: string, text: string) {
  const pairs = Array.from(name.slice(1), (character, index) => name[index] + character)
  const found = pairs.filter(pair => text.includes(pair)).length
  return found === 1 && pairs.length === 2 ? 0.4 : found / (pairs.length || 1)
}

const fieldSelector = '.van-field, [data-attachment]'
const formSelector = '[data-form], [role="dialog"], .screen'

/** The form that the user was filling in when the last message came up. */
let lastForm: Element | null = null

/** The form in which the user has just tapped. A tap on a message box counts for the form from which the box was opened. */
function currentForm() {
  const tapped = window.event?.target
  if (!(tapped instanceof Element))
    lastForm = null
  else if (!tapped.closest('[role="alertdialog"]'))
    lastForm = formAround(tapped)
  return lastForm
}

/**
 * Returns a function that leads from a message to the field that it names. Only a message that opens directly on a tap comes from a check of the form;
 * a later one comes from a server and leads nowhere.
 */
export function prepareFieldFocus(text: string, within?: Element) {
  const form = currentForm()
  if (!form)
    return
  return async () => {
    // The screen is inert until the message has been removed.
    await nextTick()
    const field = fieldMentionedIn(text, fieldsOf(within ?? form))
    if (field || within)
      form.setAttribute('data-tried', '')
    if (field)
      focusField(field.element)
    else
      within?.scrollIntoView()
  }
}

/** Removes the marks of a failed check when new content opens in the same place. */
export const clearValidationMarks = (place: Element) => place.closest(formSelector)?.removeAttribute('data-tried')

/** The innermost card, sheet or screen around the tap that has fields. For a tap outside all of them, the search starts at the shown screen. */
function formAround(tapped: Element) {
  let form = tapped.closest(formSelector) ?? shownScreen()
  while (form && !form.querySelector(fieldSelector))
    form = form.parentElement?.closest(formSelector) ?? null
  return form
}

const shownScreen = () => [...document.querySelectorAll<HTMLElement>('.screen')].find(({ offsetParent }) => offsetParent) ?? null

function fieldsOf(form: Element) {
  const elements = [...form.querySelectorAll<HTMLElement>(fieldSelector)].filter(element => element.offsetParent && !element.closest('[role="search"]'))
  return elements.map((element) => {
    const control = controlOf(element)
    const isEmpty = control ? !control.value : !element.querySelector('[aria-checked="true"]')
    return {
      element,
      label: element.dataset.attachment ?? element.querySelector('.van-field__label')?.textContent ?? '',
      placeholder: control?.placeholder,
      isFaulty: isMalformed(control) || element.matches('.van-field--error') || !!element.querySelector('[data-missing]') || (isEmpty && !!element.querySelector('.van-field__label--required')),
    }
  })
}

const controlOf = (field: Element) => field.querySelector<HTMLInputElement>('input, textarea')

/** Fields don't mark an invalid mobile number themselves. */
const isMalformed = (control: HTMLInputElement | null) => control?.type === 'tel' && !!control.value && !isMobileNumber(control.value)

function focusField(field: HTMLElement) {
  const control = controlOf(field)
  const focusTarget = control && !control.readOnly ? control : field.matches('[tabindex]') ? field : field.querySelector<HTMLElement>('button')
  field.scrollIntoView({ block: 'center' })
  field.animate([{ background: 'var(--bad-soft)' }, {}], 1500)
  focusTarget?.focus({ preventScroll: true })
}
