import { serverInfo } from '../../../shell/settings'

/** Settings that only deployments with these screens have. */
interface LegacyServers {
  /** Address of the older API. */
  server: string
  /** Addresses of its file server and of the uploaded files. */
  path: string
  uploadFolder: string
  /** Encrypts and decrypts the personal QR codes. */
  personalCodeKey: string
}

export const legacyServers = serverInfo as unknown as Readonly<LegacyServers>
