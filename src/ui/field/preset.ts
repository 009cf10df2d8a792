/** Fills a field with a value that comes late, unless the user has changed the field since it was asked for. */
export async function preset<T extends object, K extends keyof T>(record: T, field: K, value: Promise<T[K] | null | undefined>, accept = (change: () => void) => change()) {
  const before = record[field]
  const usual = await value
  if (usual && record[field] === before)
    accept(() => record[field] = usual)
}
