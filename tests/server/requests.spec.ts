import { expect, test } from '@playwright/test'
import { system } from './system'

const year = new Date().getFullYear()

/** Files a request for a plan of the producer with all its wastes, as the form sends it. */
async function fileRequest({ producer }: ReturnType<typeof system>, serial: string, change = {}) {
  const { tranplan, wasteList } = (await producer(`web/tManageTranplan/JH${year}${serial}`)).data
  return producer('web/tBasManageDiscuss/saveOrUpdateManageDiscuss', {
    tranplan: { ...tranplan, startPlace: '东湖区', endPlace: '城南区', midProvince: '青岚省', uploadFile1: '1', uploadFile2: '2', uploadFile3: '3', uploadFile4: '4', ...change },
    wasteList: wasteList.map((line: object) => ({ ...line, packageType: '1' })),
  })
}

const ownRequests = async ({ producer }: ReturnType<typeof system>) => (await producer('web/tBasManageDiscuss/1/50', {})).data.result

test('a plan has only one request at a time, and a refused one is filed again under the same number', async () => {
  const national = system('R37')
  const refused = (await ownRequests(national)).find(({ planStatus }: { planStatus: string }) => planStatus === '6')
  expect(await fileRequest(national, '1004')).toMatchObject({ code: 500 })
  expect(await fileRequest(national, '1005', { planEndTime: `${year - 1}-12-31` })).toMatchObject({ code: 500 })
  expect(await fileRequest(national, '1005')).toMatchObject({ code: 200 })
  expect(await fileRequest(national, '1005')).toMatchObject({ code: 500 })
  expect((await ownRequests(national)).filter(({ planNo }: { planNo: string }) => planNo === refused.planNo)).toMatchObject([{ pkId: refused.pkId, resPlanNo: refused.resPlanNo, planStatus: '1' }])
  expect((await national.producer('web/tManageTranplanApproval/list', { discussId: refused.pkId })).data).toMatchObject([{ approvalResult: '6' }])
})

test('only the authority whose turn it is can review a request, and agree to no more than was requested', async () => {
  const national = system('R37')
  await fileRequest(national, '1006')
  const [{ pkId }] = await ownRequests(national)
  const { wasteList } = (await national.producer(`web/tBasManageDiscuss/getDiscussInfo/${pkId}`)).data
  const review = async (by: string, approvalFlag: string, fields = {}) =>
    (await national.as(by)('web/tManageTranplanApproval/save', { discussId: pkId, approvalFlag, approvalResult: '1', wasteList, ...fields })).code
  const agreeing = (agreeOutNum: string) => ({ approvalResult: '2', wasteList: wasteList.map((line: object) => ({ ...line, agreeOutNum })) })

  expect(await review('cfqy', '1')).toBe(500)
  expect(await review('shi', '1')).toBe(500)
  expect(await review('waisheng', '1')).toBe(500)
  expect(await review('waisheng', '2')).toBe(500)
  expect(await review('sheng', '1')).toBe(200)
  expect(await review('sheng', '2')).toBe(500)
  expect(await review('waisheng', '2', agreeing('1000'))).toBe(500)
  expect(await review('waisheng', '2', agreeing('2'))).toBe(200)

  const offered = async () => (await national.producer('web/tBasManageDiscussWaste/1/50', { planNo: `JH${year}1006` })).data.result
  expect(await offered()).toEqual([])
  expect(await review('sheng', '3')).toBe(200)
  expect(await offered()).toMatchObject(wasteList.map(({ wasteName }: { wasteName: string }) => ({ wasteName, surplusNumber: 2 })))
})
