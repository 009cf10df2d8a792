import { open } from '../../shell/router'

/** Returns to the driver's home, which then refreshes its counts. */
export const goHome = () => open('driver', {}, { motion: 'return', replace: true })
