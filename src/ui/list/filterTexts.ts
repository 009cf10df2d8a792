import type { VNode } from 'vue'

interface Field {
  label: string
  value: unknown
  props: Record<string, any>
  type: any
}

/** The fields that a filter would draw, wherever they stand in it. */
export function fieldsIn(nodes: VNode[]): Field[] {
  return nodes.flatMap(({ type, props, children }) => {
    if (props && 'modelValue' in props)
      return { label: props.label ?? props.placeholder ?? '', value: props.modelValue, props, type }
    const inner = Array.isArray(children) ? children : (children as any)?.default?.()
    return Array.isArray(inner) ? fieldsIn(inner as VNode[]) : []
  })
}

/**
 * A value as its field shows it: the text of an option, or what was typed. A field that shows something else
 * says so by itself: `defineOptions({ textOf: ({ modelValue }) => … })`.
 */
export function textOf({ label, props, type }: Field, value: unknown): string {
  if (value === '' || value === null || value === undefined || value === false)
    return ''
  if (value === true)
    return label
  if (type.textOf)
    return type.textOf({ ...props, modelValue: value })
  if (!props.options)
    return String(value)
  const option = props.options.find((option: any) => String(option[props.value ?? 'code']) === String(value))
  return String(option?.[props.text ?? 'value'] ?? '')
}
