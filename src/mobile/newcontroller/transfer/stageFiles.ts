import type { UploadProgress } from '../shared/upload'
import { onScopeDispose, reactive } from 'vue'
import { toast } from '../../../shell/layers'
import { handleFailure } from '../shared/http'
import { session, userParm } from '../shared/session'
import { uploadFile } from '../shared/upload'

/** An uploaded file, as the server describes it. */
interface StoredFile {
  fileName: string
  filePath: string
  fileSize: number | string
  /** A still of a video. */
  fileCut: string
  fileType: number | string
}

export interface StageFile extends UploadProgress {
  id: number
  file: File
  /** Object URL of the phone's own copy; empty for anything but a picture. */
  picture: string
  stored?: StoredFile
}

let lastId = 0

const isOf = (kind: string) => ({ type }: File) => type.includes(kind)
export const isVideo = isOf('video')
const isImage = isOf('image')
const kindOf = (file: File) => isVideo(file) ? 0 : isImage(file) ? 2 : 3

/** The files that document one stage of the loading. They are uploaded one after the other, even if one fails. */
export function stageFiles(label: string, stageflag: string) {
  let queue = Promise.resolve()

  const stage = reactive({
    label,
    files: [] as StageFile[],
    add(chosen: File[]) {
      for (const file of chosen) {
        const added = reactive<StageFile>({ id: ++lastId, file, picture: isImage(file) ? URL.createObjectURL(file) : '', percent: 0 })
        stage.files.push(added)
        queue = queue.then(() => sendNext(added)).catch(() => {})
      }
    },
    remove(file: StageFile) {
      stage.files = stage.files.filter(other => other !== file)
      URL.revokeObjectURL(file.picture)
      file.stop?.()
    },
    /** Resolves when no upload is pending. */
    settled: () => queue,
    photos: (zyldbh: string) => stage.files.flatMap(({ stored }) => stored ? { userid: userParm().userid, zyldbh, ...stored, stageflag } : []),
  })

  async function sendNext(added: StageFile) {
    const isWanted = () => stage.files.includes(added)
    if (!isWanted())
      return
    const { token } = session
    try {
      added.stored = await post(added, token)
    }
    catch (error) {
      if (!isWanted())
        return
      stage.remove(added)
      if ((error as { status?: number }).status === 401)
        handleFailure(error as Error, token)
      toast(`${added.file.name}上传失败，请重新选择`, 3000)
    }
  }

  onScopeDispose(() => stage.files.forEach(stage.remove))
  return stage
}

export type Stage = ReturnType<typeof stageFiles>

async function post(added: StageFile, token: string) {
  const stored = await uploadFile<StoredFile>(`/filezilla/upload?fileType=${kindOf(added.file)}`, 'mfile', added.file, token, added)
  return stored?.filePath ? stored : Promise.reject(new Error('not kept'))
}
