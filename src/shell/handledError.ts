/** Thrown to stop the caller once the user knows why. It needn't be caught: `main.ts` keeps it out of the console. */
export class HandledError extends Error {
  override name = 'HandledError'
}
