import { expect, test } from '../app'

const homes = [
  { who: 'producer', home: 'productwaste', path: '/home/homeData/wxfwcsy', figure: '待处理联单' },
  { who: 'operator', home: 'disposalunit', path: '/tranManifest/count', figure: '待办结联单' },
  { who: 'carrier', home: 'transport', path: '/home/homeData/ysdw', figure: '待派遣联单' },
]

for (const { who, home, path, figure } of homes) {
  test(`${home}: what waits is unknown until the server has told a number`, async ({ app, server }) => {
    let answer!: () => void
    server.reply(path, { after: new Promise<void>(resolve => answer = resolve), code: 200, data: null })
    await app.signIn(who, 'pelvar', home)
    const count = app.screen.getByRole('button', { name: figure })
    await expect(count).toHaveText(`–${figure}`)
    await app.receive(path, answer)
    await expect(count).toHaveText(`–${figure}`)
    await app.open('toMe')
    await app.open(home)
    await expect(count).toHaveText(new RegExp(`^\\d+${figure}`))
  })
}
