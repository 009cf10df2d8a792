import { nextTick } from 'vue'
import { isMobileNumber } from '../records/checks'

/** A field as a message can mean it. */
export interface NamedField {
  label: string
  placeholder?: string
  /** Something is missing there, or can't be read. */
  isFaulty: boolean
}

/** What a text says without the words that messages and fields share. */
const core = (text: string) => text.replace(/请|选择|填写|输入|添加|上传|正确的|[^\p{L}\p{N}]/gu, '').replace(/接收/g, '接受')
const asks = /请.*(?:选择|填写|输入|添加|上传)|格式|正确|整数|不能为空|转移量大于库存/

/** The field that a message names, though seldom word for word. Where it asks for something else, the first faulty one. */
export function fieldNamed<T extends NamedField>(text: string, fields: T[]): T | undefined {
  const said = core(text)
  let [named, nearest]: [T | undefined, number] = [undefined, 0.49]
  for (const field of fields) {
    const near = Math.max(...[field.label, field.placeholder ?? ''].map(name => shareOf(core(name), said)))
    // What is named in full is meant, even if nothing is missing there.
    const likely = near + (near === 1 ? 0.5 : 0) + (near > 0.25 && field.isFaulty ? 1 : 0)
    if (likely > nearest)
      [named, nearest] = [field, likely]
  }
  return named ?? (asks.test(text) ? fields.find(({ isFaulty }) => isFaulty) : undefined)
}

/** How much of a name a text repeats, by its pairs of letters. */
function shareOf(name: string, text: string) {
  const pairs = Array.from(name.slice(1), (letter, index) => name[index] + letter)
  return pairs.length ? pairs.filter(pair => text.includes(pair)).length / pairs.length : 0
}

const fields = '.van-field, [data-attachment]'
const forms = '[data-form], [role="dialog"], .screen'

/** Where the user was at work when the last text came up. */
let lastForm: Element | null = null

/** Whoever answers a question is still at work where it was asked. */
function formAtWork() {
  const tapped = window.event?.target
  if (!(tapped instanceof Element))
    lastForm = null
  else if (!tapped.closest('[role="alertdialog"]'))
    lastForm = formAround(tapped)
  return lastForm
}

/**
 * The way from a message to the field that it names. Only what is told at once after a tap was found by a check of the form;
 * what comes later is the word of a server, and moves nothing.
 */
export function wayToField(text: string, within?: Element) {
  const form = formAtWork()
  if (!form)
    return
  return async () => {
    // The screen can be used again once the message is gone.
    await nextTick()
    const field = fieldNamed(text, fieldsOf(within ?? form))
    if (field || within)
      form.setAttribute('data-tried', '')
    if (field)
      enter(field.element)
    else
      within?.scrollIntoView()
  }
}

/** What opens in the place of a form that was tried begins without its marks. */
export const beginUnmarked = (place: Element) => place.closest(forms)?.removeAttribute('data-tried')

/** A card or sheet with fields of its own, in which the user tapped; else the whole screen, also where he answered a question above it. */
function formAround(tapped: Element) {
  let form = tapped.closest(forms) ?? shownScreen()
  while (form && !form.querySelector(fields))
    form = form.parentElement?.closest(forms) ?? null
  return form
}

const shownScreen = () => [...document.querySelectorAll<HTMLElement>('.screen')].find(({ offsetParent }) => offsetParent) ?? null

function fieldsOf(form: Element) {
  const elements = [...form.querySelectorAll<HTMLElement>(fields)].filter(element => element.offsetParent && !element.closest('[role="search"]'))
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

/** A mobile number is marked by no field itself. */
const isMalformed = (control: HTMLInputElement | null) => control?.type === 'tel' && !!control.value && !isMobileNumber(control.value)

function enter(field: HTMLElement) {
  const control = controlOf(field)
  const entrance = control && !control.readOnly ? control : field.matches('[tabindex]') ? field : field.querySelector<HTMLElement>('button')
  field.scrollIntoView({ block: 'center' })
  field.animate([{ background: 'var(--bad-soft)' }, {}], 1500)
  entrance?.focus({ preventScroll: true })
}
