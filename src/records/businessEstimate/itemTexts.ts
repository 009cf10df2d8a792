import type { CheckItem } from './checklist'
import { plainText } from '../texts'

/** Items are identified by their text, because their codes change every year. */
const halfSteps = [
  '2.危险废物的容器和包装物应当按照规定设置危险废物识别标志。',
  '3.收集、贮存、利用、处置危险废物的设施、场所，应当按照规定设置危险废物识别标志。',
  '4.危险废物管理计划包括减少危险废物产生量和降低危险废物危害性的措施，以及危险废物贮存、利用、处置措施。',
  '15.按照预案要求定期组织应急演练。',
  '3.危险废物的容器和包装物应当按照规定设置危险废物识别标志。',
  '4.收集、贮存、利用、处置危险废物的设施、场所，应当按照规定设置危险废物识别标志。',
  '5.危险废物管理计划包括减少危险废物产生量和降低危险废物危害性的措施，以及危险废物贮存、利用、处置措施。',
  '14.按照预案要求每年组织应急演练。',
  '29.对本单位工作人员进行培训。',
  '24.定期对利用处置设施、监测设备以及运行设备等进行检查，发现破损，应及时采取措施清理更换，应对环境监测和分析仪器进行校正和维护。',
  '21.重点危险废物集中处置设施、场所退役前，运营单位应当按照国家有关规定对设施、场所采取污染防治措施。',
]

const largeSteps = [
  '10.产生工业固体废物的单位委托他人运输、利用、处置工业固体废物的，应当对受托方的主体资格和技术能力进行核实，依法签订书面合同，在合同中约定污染防治要求。',
  '17.按照国家有关规定和环境保护标准要求贮存危险废物。',
  '10.利用处置过程新产生危险废物的单位委托他人运输、利用、处置的，应当对受托方的主体资格和技术能力进行核实，依法签订书面合同，在合同中约定污染防治要求。',
]

const optionalItems = [
  '有环评材料，并完成“三同时”验收。',
  '在规定的时限内将危险废物转移给利用、处置单位。',
  '向移出地省级生态环境主管部门申请并获得批准。',
  '危险废物贮存不超过一年；超过一年的报经颁发许可证的生态环境主管部门批准。',
  '退役费用预提；对封场的填埋场采取封闭措施，设置永久性标记。',
  '符合《固体废物鉴别标准 通则》相关要求。',
  '在入场时对所接收的性质不明确的危险废物进行危险特性分析。在利用处置前对危险废物相关参数进行分析。',
  '定期对相关设施进行检查和维护，且运行正常。',
  '运行要求符合相关标准要求。',
  '监测点位、指标及频次符合要求，有定期环境监测报告，并且污染物排放符合相关标准要求。',
]

/** How much one tap changes the score. */
export function stepOf({ content }: Pick<CheckItem, 'content'>) {
  const isAmong = (texts: string[]) => texts.some(text => content.includes(text))
  if (isAmong(halfSteps))
    return 0.5
  return isAmong(largeSteps) ? 2.5 : 1
}

/** Whether the item can be marked as not applicable. */
export const mayNotApply = ({ detail }: Pick<CheckItem, 'detail'>) => optionalItems.includes(plainText(detail))
