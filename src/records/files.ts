export interface UploadedFile {
  id?: string
  pkId?: string
  /** Begins with "/"; the file is served at `fileserver` and this. */
  filePath: string
}
