import { confirm, popup } from '../../../shell/layers'

const title = '提示'

export const tell = (text: string) => popup(text, { title })

export const question = (text: string, yes?: string) => confirm(text, { title, yes })
