import { confirm, popup } from '../../../shell/layers'

const title = '提示'

export const tell = (text: string, button = '确定') => popup(text, { title, buttons: [button] })

export const question = (text: string, yes?: string) => confirm(text, { title, yes })
