export interface Driver {
  driveruserid: string
  drivertel: string
}

export async function startTracking(_driver: Driver): Promise<boolean> {
  return false
}

export async function stopTracking() {}
