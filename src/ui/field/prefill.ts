/** Waits while the user is in the field that holds `content`: a value filled in now would mix with what they have just begun to type. */
export async function untilBlur(content: unknown) {
  let event: Partial<FocusEvent> = {}
  const isEditing = () => {
    // The focus may move on to the very field that waits for its value. With another app in front, it stays where it was.
    const field = (event.relatedTarget ?? document.activeElement) as HTMLInputElement & { composing?: boolean } | null
    // Only required fields are filled in automatically. In any other field there is no reason to wait: the user may save from there.
    return field?.matches('.van-field__label--required ~ * :read-write') && (field.composing || field.value === String(content ?? ''))
  }
  while (isEditing())
    event = await new Promise(resolve => ['input', 'focusout'].forEach(type => addEventListener(type, resolve, { once: true })))
}

/** Fills a field with a value that is still being loaded, unless the user changes the field in the meantime. */
export async function prefill<T extends object, K extends keyof T>(record: T, field: K, value: Promise<T[K] | null | undefined>, apply = (change: () => void) => change()) {
  const before = record[field]
  const suggestion = await value
  await untilBlur(before)
  if (suggestion && record[field] === before)
    apply(() => record[field] = suggestion)
}
