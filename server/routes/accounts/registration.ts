import type { RegisteredEnterprise } from '../../../src/records/registeredEnterprise'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { Enterprise } from '../../people'
import { refuse } from '../../api'
import { fullNameOf } from '../../areas'
import { table } from '../../db'
import { accountNamed, addAccount, addEnterprise, enterpriseOf } from '../../people'
import { decrypt } from '../../rsa'
import { enterpriseRegister } from './enterpriseRegister'

/** Known to the national register, but not yet to this system. */
const newcomers: Enterprise[] = [
  { id: 'E7101', name: '东湖精工模具有限公司', area: '660101', address: `${fullNameOf('660101')}模具园9号`, contact: '方正', phone: '13900071001', industry: 'C3484', scale: '2', category: '2' },
  { id: 'E7102', name: '临海新材包装有限公司', area: '660201', address: `${fullNameOf('660201')}新材路21号`, contact: '苗青', phone: '13900071002', industry: 'C2926', scale: '2', category: '2' },
]

const creditCode = ({ id, area }: Enterprise) => `91${area}MA66${id.slice(1)}XK`

/** A phone number always gets the same code, so that the start page can show it to visitors, who can't receive it. */
const codeFor = (phone: string) => phone.slice(-6)

const sentCodes = table((): { phone: string, code: string }[] => [])

function nationalRegister(db: Database): RegisteredEnterprise[] {
  const others = newcomers.map(newcomer => ({
    qyid: newcomer.id,
    dwmc: newcomer.name,
    zzjgdm: creditCode(newcomer),
    dwdz: newcomer.address,
    fddbr: newcomer.contact,
    lxr: newcomer.contact,
    lxrsj: newcomer.phone,
    dwszqx: newcomer.area,
    hyfl4: newcomer.industry!,
  }))
  return [...enterpriseRegister(db).map(({ qybh, tyshxydm, ...row }) => ({ ...row, qyid: qybh, zzjgdm: tyshxydm })), ...others]
}

function findEnterprises({ db, body }: Call) {
  return nationalRegister(db)
    .filter(({ dwmc, zzjgdm }) => dwmc.includes(body.dwmc) && zzjgdm === body.zzjgdm)
}

function sendCode({ db, body }: Call) {
  if (!nationalRegister(db).some(({ lxrsj }) => lxrsj === body.phone))
    refuse('手机号码有误')
  sentCodes(db).push({ phone: body.phone, code: codeFor(body.phone) })
}

/** Creates the account, and the enterprise too if it is new to this system. */
function signUp({ db, body }: Call) {
  const account = decrypt(String(body.upOrgUser?.account))
  const password = decrypt(String(body.password))
  const enterprise = nationalRegister(db).find(({ qyid, lxrsj }) => qyid === body.qyid && lxrsj === account) ?? refuse('未查询到该企业信息')
  const codeIndex = sentCodes(db).findIndex(({ phone, code }) => phone === account && code === body.code)
  if (codeIndex < 0)
    refuse('验证码错误')
  if (accountNamed(db, account))
    refuse('账号已存在')
  const newcomer = newcomers.find(({ id }) => id === enterprise.qyid)
  const existing = enterpriseOf(db, enterprise.qyid)
  addAccount(db, { account, name: enterprise.lxr, enterprise: (existing ?? addEnterprise(db, newcomer!)).id, roles: ['gfhkhqy'], password })
  sentCodes(db).splice(codeIndex, 1)
}

const [first] = newcomers

/** What a visitor types to register an enterprise. */
export const registrationTexts = [
  { title: '在 R37 版的登录页点“注册”，选择企业时，企业名称填', text: first.name },
  { title: '组织机构代码填', text: creditCode(first) },
  { title: '点“获取验证码”后，验证码填', text: codeFor(first.phone) },
]

export const registrationRoutes: RouteGroup = (business) => {
  const service = '/tStandardizedAssessmentEnterpriseController'
  business.post(`${service}/getNationEnterpriseInfo/:page/:size`, findEnterprises, 'open')
  business.post(`${service}/register/getVerifyCode`, sendCode, 'open')
  business.post(`${service}/register/saveEnter`, signUp, 'open')
}
