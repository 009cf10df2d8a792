import { firstFailure } from '../../records/checks'

export function newEscort() {
  return {
    escortname: '',
    escorttel: '',
    escortNumber: '',
    escortno: '',
    licenseTimeStart: '',
    licenseTime: '',
    upfile: '' as string | undefined,
  }
}

export function problemOf({ escortname, escorttel, escortNumber, licenseTimeStart, licenseTime, upfile }: ReturnType<typeof newEscort>) {
  return firstFailure([
    [!escortname, '请填写押运员姓名'],
    [!escorttel, '请填写押运员手机号码'],
    [!escortNumber, '请填写从业资格证号'],
    [!licenseTimeStart, '请选择资格证有效期开始时间'],
    [!licenseTime, '请选择资格证有效期结束时间'],
    [licenseTime <= licenseTimeStart, '资格证有效期结束时间应大于开始时间'],
    [upfile === '', '请上传资格证图片'],
  ])
}
