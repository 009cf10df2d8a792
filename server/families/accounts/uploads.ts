import type { Call, Family } from '../../api'
import type { World } from '../../world'
import { randomUUID } from 'node:crypto'
import { refuse } from '../../api'
import { table } from '../../world'

interface KeptFile {
  id: string
  pkId: string
  fileName: string
  filePath: string
  file: File
  /** Made by the stand-in itself. */
  isDrawn?: boolean
}

const keptFiles = table((): KeptFile[] => [])

/** What a browser may show; everything else is only handed out as a download. */
const pictures = ['image/jpeg', 'image/png', 'image/gif', 'image/webp']

/**
 * Keeps the part "file" of an upload and gives the record that its reply carries.
 * Files are fetched without a sign-in, so nobody may guess where they lie.
 */
export function keepFile(world: World, file: unknown) {
  if (!(file instanceof File) || !file.size)
    refuse('请选择要上传的文件')
  const id = randomUUID()
  const record = { id, pkId: id, fileName: file.name, filePath: `/${randomUUID()}` }
  keptFiles(world).push({ ...record, file })
  return record
}

/** A picture that a record has had from the start. */
export function drawnFile(world: World, id: string, fileName: string, drawing: string) {
  if (!fileOf(world, id))
    keptFiles(world).push({ id, pkId: id, fileName, filePath: `/${randomUUID()}`, file: new File([drawing], fileName, { type: 'image/svg+xml' }), isDrawn: true })
  return fileOf(world, id)!
}

/** What records tell of a file besides its id. */
export function fileOf(world: World, id?: string | null) {
  const kept = keptFiles(world).find(file => file.id === id)
  return kept ? { id: kept.id, fileName: kept.fileName, filePath: kept.filePath } : null
}

export function serveFile(world: World, path: string) {
  const kept = keptFiles(world).find(({ filePath }) => filePath === path)
  if (!kept)
    return new Response('', { status: 404 })
  const isPicture = kept.isDrawn || pictures.includes(kept.file.type)
  return new Response(kept.file, {
    headers: {
      'Content-Type': isPicture ? kept.file.type : 'application/octet-stream',
      'Content-Disposition': isPicture ? 'inline' : `attachment; filename*=UTF-8''${encodeURIComponent(kept.fileName)}`,
      'Content-Security-Policy': 'default-src \'none\'; sandbox',
      'X-Content-Type-Options': 'nosniff',
    },
  })
}

/** Documents that belong to a manifest, up to 50 MB. */
function uploadDocument(call: Call) {
  const { file } = call.body
  if (!/\.pdf$/i.test(file?.name ?? '') || file.size > 50 * 1024 ** 2)
    refuse('只能上传pdf文件，且不超过50MB')
  return upload(call)
}

const upload = ({ world, body }: Call) => keepFile(world, body.file)

export const uploads: Family = (business) => {
  business.post('/upFile/uploadWaterMeasureFile', upload)
  business.post('/upFile/uploadFile', upload)
  business.post('/upFile/uploadDiscussFile', upload)
  business.post('/upFile/uploadFileForApp', uploadDocument)
}
