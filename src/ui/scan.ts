export async function scan(): Promise<string | null> {
  return null
}
