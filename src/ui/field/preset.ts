/** What comes late would mix with the words of whoever has just begun to type in that field: it waits until he leaves it. */
export async function untilLeft(content: unknown) {
  const isAtIt = () => {
    // Only required fields are filled in unasked: whoever stands in another one may save without another word.
    const field = document.activeElement as HTMLInputElement & { composing?: boolean } | null
    return field?.matches('.van-field__label--required ~ * :read-write') && (field.composing || field.value === String(content ?? ''))
  }
  while (isAtIt())
    await new Promise(resolve => ['input', 'focusout'].forEach(event => addEventListener(event, resolve, { once: true })))
}

/** Fills a field with a value that comes late, unless the user has changed the field since it was asked for. */
export async function preset<T extends object, K extends keyof T>(record: T, field: K, value: Promise<T[K] | null | undefined>, accept = (change: () => void) => change()) {
  const before = record[field]
  const usual = await value
  await untilLeft(before)
  if (usual && record[field] === before)
    accept(() => record[field] = usual)
}
