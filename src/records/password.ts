const permitted = /^[A-Z0-9$@!%*#?&]{8,}$/i

/** At least 8 characters, with a letter, a digit and a special character. */
export function isGoodPassword(text: string) {
  return permitted.test(text) && /[A-Z]/i.test(text) && /\d/.test(text) && /[$@!%*#?&]/.test(text)
}
