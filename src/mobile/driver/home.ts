import { open } from '../../shell/router'

/** Every way of a driver ends at his home, which then counts anew. */
export const goHome = () => open('driver', {}, { motion: 'return', isDone: true })
