import { File, FileArchive, FileImage, FileSpreadsheet, FileText, FileVideo, Presentation } from '@lucide/vue'

const icons: [kind: RegExp, icon: typeof File][] = [
  [/pdf|doc|wps|txt/, FileText],
  [/xls|csv|et/, FileSpreadsheet],
  [/ppt/, Presentation],
  [/jpe?g|png|gif|bmp|webp/, FileImage],
  [/mp4|avi|mov|wmv/, FileVideo],
  [/zip|rar|7z/, FileArchive],
]

/** The icon for a kind of file, by its extension. */
export const iconOfKind = (kind: unknown) => icons.find(([pattern]) => pattern.test(String(kind).toLowerCase()))?.[1] ?? File
