export interface UploadedFile {
  id?: string
  pkId?: string
  /** Begins with "/"; appended to `fileserver`, it is the file's address. */
  filePath: string
}
