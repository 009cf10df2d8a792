import type { UploadedFile } from '../records/files'
import { HandledError } from './handledError'
import { postForm } from './http'
import { isNativeApp } from './isNativeApp'
import { popup, toast } from './layers'
import { refusalOf } from './send'
import { serverInfo } from './settings'

const longestSide = 1920

/** The address of an uploaded file: always on the file server, whatever its record says. */
export const fileAddress = (filePath: string) => `${serverInfo.fileserver}/${filePath.replace(/^\//, '')}`

/** Sends a file to one of the two APIs, pictures scaled down. Failures are shown, and after a lost connection the user can retry: a photo just taken is stored nowhere else. */
export async function upload(api: 'webserver' | 'appserver', path: string, file: File, text = '图片上传中...'): Promise<UploadedFile> {
  const reply = await postForm<UploadedFile>(text, serverInfo[api] + path, formWith(file)).catch((error) => {
    if (error instanceof HandledError)
      throw error
  })
  if (reply?.code === '200' && reply.data)
    return reply.data
  const refusal = reply ? refusalOf(reply) : ''
  if (refusal)
    toast(refusal, 3000)
  else if (await popup('上传失败，请检查网络后重试', { buttons: ['取消', '重试'] }) === '重试')
    return upload(api, path, file, text)
  throw new HandledError(refusal)
}

/** A form with one file, scaled down if it is a picture. `name` replaces the file's own name. */
export async function formWith(file: File, fieldName = 'file', name?: string) {
  const form = new FormData()
  const scaledFile = await scaleDown(file)
  const fileName = name ?? scaledFile.name
  form.append(fieldName, scaledFile, isNativeApp() ? encodeFileName(fileName) : fileName)
  return form
}

/** The native app sends only the low byte of each character of a file name, so each character here is one byte of the name in UTF-8. */
function encodeFileName(name: string) {
  return String.fromCharCode(...new TextEncoder().encode(name.replaceAll('"', '%22')))
}

/** Photos from a phone have 5 to 8 MB, too much for a weak connection. */
async function scaleDown(file: File) {
  const picture = /^image\/(?:jpeg|png|webp|bmp|hei[cf])/.test(file.type) && await createImageBitmap(file).catch(() => null)
  if (!picture)
    return file
  const scale = Math.min(1, longestSide / Math.max(picture.width, picture.height))
  const canvas = Object.assign(document.createElement('canvas'), {
    width: Math.round(picture.width * scale),
    height: Math.round(picture.height * scale),
  })
  const context = canvas.getContext('2d')!
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(picture, 0, 0, canvas.width, canvas.height)
  picture.close()
  const blob = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/jpeg', 0.5))
  return blob && blob.size < file.size ? new File([blob], file.name.replace(/(?:\.\w+)?$/, '.jpg'), { type: blob.type }) : file
}
