/** Replaced by the real one as soon as it stands. */
export const startPage = (port: number) => `<a href="http://localhost:${port}/belmar/">belmar</a>`
