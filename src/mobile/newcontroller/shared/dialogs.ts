import { confirm, popup } from '../../../shell/layers'

const title = '提示'

export const showAlert = (text: string, button = '确定') => popup(text, { title, buttons: [button] })

export const askConfirmation = (text: string, yes?: string) => confirm(text, { title, yes })
