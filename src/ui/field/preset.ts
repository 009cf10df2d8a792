/** What comes late would mix with the words of whoever has just begun to type in that field: it waits until he leaves it. */
export async function untilLeft(content: unknown) {
  let event: Partial<FocusEvent> = {}
  const isAtIt = () => {
    // Who leaves a field may go on to the very one that waits. While he looks at another app, he is still there.
    const field = (event.relatedTarget ?? document.activeElement) as HTMLInputElement & { composing?: boolean } | null
    // Only required fields are filled in unasked: whoever stands in another one may save without another word.
    return field?.matches('.van-field__label--required ~ * :read-write') && (field.composing || field.value === String(content ?? ''))
  }
  while (isAtIt())
    event = await new Promise(resolve => ['input', 'focusout'].forEach(type => addEventListener(type, resolve, { once: true })))
}

/** Fills a field with a value that comes late, unless the user has changed the field since it was asked for. */
export async function preset<T extends object, K extends keyof T>(record: T, field: K, value: Promise<T[K] | null | undefined>, accept = (change: () => void) => change()) {
  const before = record[field]
  const usual = await value
  await untilLeft(before)
  if (usual && record[field] === before)
    accept(() => record[field] = usual)
}
