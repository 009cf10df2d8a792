/** Sandbox rights for framed pages of other servers: all that they may need, except replacing the app itself. */
export const frameRights = 'allow-scripts allow-same-origin allow-forms allow-modals allow-popups allow-popups-to-escape-sandbox allow-downloads'
