/** All that another server's page may need in a frame, except to take the place of the app. */
export const frameRights = 'allow-scripts allow-same-origin allow-forms allow-modals allow-popups allow-popups-to-escape-sandbox allow-downloads'
