import { serverInfo } from '../../../shell/settings'

/** What only a deployment with these screens sets. */
interface OlderServers {
  /** The older interface. */
  server: string
  /** Its file server, and where that serves what was uploaded. */
  path: string
  uploadFolder: string
  /** Writes and reads the personal codes. */
  personalCodeKey: string
}

export const olderServers = serverInfo as unknown as Readonly<OlderServers>
