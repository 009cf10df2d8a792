import { expect, test } from '../app'

test('a chart shows how much waste an operator received each month, or says that there is no data', async ({ app, server }) => {
  await app.signIn('province', 'R37')
  server.replyOnce('/enterpriseArchives/getWasteInData', { code: 200, data: [{ month: 3, receiveNum: '12.5' }, { month: '11', receiveNum: 4 }] })
  await app.open('echartz')
  const chart = app.screen.getByRole('img')
  await expect(chart.locator('canvas')).toBeVisible()
  await expect(chart).toHaveAccessibleName(/^接收量：1月 0 吨，2月 0 吨，3月 12.5 吨，.*11月 4 吨，12月 0 吨$/)

  await chart.click()
  await expect(chart).toContainText(/\d+月接收量\d+(\.\d+)? 吨/)

  server.replyOnce('/enterpriseArchives/getWasteInData', { code: 200, data: [] })
  await app.open('rolepage')
  await app.open('echartz')
  await expect(app.screen.getByText('没有数据')).toBeVisible()
})
