export const yesNo = [
  { code: '1', value: '是' },
  { code: '0', value: '否' },
]
