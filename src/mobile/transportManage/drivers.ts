import type { Driver } from '../../records/dispatch'

/** The drivers of just this name. When there is none, all of them, the likeliest first. */
export function searchDriver(drivers: Driver[], name: string) {
  const named = drivers.filter(({ drivername }) => drivername === name)
  const isLikely = ({ drivername }: Driver) => drivername.includes(name)
  return named.length ? named : [...drivers.filter(isLikely), ...drivers.filter(driver => !isLikely(driver))]
}
