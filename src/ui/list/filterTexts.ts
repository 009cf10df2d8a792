import type { VNode } from 'vue'

interface Field {
  label: string
  value: unknown
  props: Record<string, any>
  type: any
}

/** The fields in the slot content of a filter, at any depth. They are read from there because a closed filter doesn't mount them. */
export function fieldsIn(nodes: VNode[]): Field[] {
  return nodes.flatMap(({ type, props, children }) => {
    const model = ['modelValue', 'model-value'].find(name => props && name in props)
    if (props && model)
      return { label: props.label ?? props.placeholder ?? '', value: props[model], props, type }
    const inner = Array.isArray(children) ? children : (children as any)?.default?.()
    return Array.isArray(inner) ? fieldsIn(inner as VNode[]) : []
  })
}

/** What the fields hold, by their labels. */
export const valuesOf = (fields: Field[]) => new Map(fields.map(({ label, value }) => [label, value]))

/** The conditions of a filter in one line. Two consecutive dates are a period. */
export function conditionsOf(fields: Field[], values: Map<string, unknown>) {
  const texts = fields.map(field => textOf(field, values.get(field.label)))
  const isPeriod = (index: number) => !!fields[index]?.type.isDate && !!fields[index + 1]?.type.isDate
  return texts
    .map((text, index) => isPeriod(index) ? periodOf(text, texts[index + 1]) : isPeriod(index - 1) ? '' : text)
    .filter(Boolean)
    .join('、')
}

function periodOf(first: string, last: string) {
  if (first === last)
    return first
  return last ? `${first} 至 ${last}`.trim() : `${first} 起`
}

/**
 * A value as its field shows it: the text of an option, or what was typed. A component that shows something else
 * defines that itself: `defineOptions({ textOf: ({ modelValue }) => … })`.
 */
function textOf(field: Field, value: unknown): string {
  const { label, props, type } = field
  if (value === '' || value === null || value === undefined || value === false)
    return ''
  if (value === true)
    return label
  if (type.textOf)
    return type.textOf({ ...props, modelValue: value })
  if (Array.isArray(value))
    return value.map(one => textOf(field, one)).join('、')
  if (!props.options)
    return String(value).trim()
  const option = props.options.find((option: any) => String(option[props.value ?? 'code']) === String(value))
  const text = String(option?.[props.text ?? 'value'] ?? '')
  if (text === '全部')
    return ''
  // An answer such as "是" doesn't say which question it belongs to.
  return ['是', '否', '存在', '不存在', '其他'].includes(text) ? `${label}：${text}` : text
}

/** Whether any of the conditions can be cleared. */
export function canBeCleared(fields: Field[], values: Map<string, unknown>) {
  return fields.some(field => textOf(field, values.get(field.label)) && !textOf(field, clearedValue(field)))
}

/**
 * The value of a field after it is cleared; unchanged if the field can't be empty. A component with levels
 * defines that itself: `defineOptions({ clearedValue: value => … })`.
 */
export function clearedValue({ value, props, type }: Field): unknown {
  if (type.clearedValue)
    return type.clearedValue(value)
  if (Array.isArray(value))
    return []
  const isChoiceField = props.options || type.textOf
  const canBeEmpty = !isChoiceField || (props.clearable ?? false) !== false || props.options?.some((option: any) => option[props.value ?? 'code'] === '')
  return canBeEmpty ? (value === true ? false : '') : value
}
