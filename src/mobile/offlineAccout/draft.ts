import type { Draft } from '../../ui/ledger/drafts'
import dayjs from 'dayjs'
import { firstFailure } from '../../records/checks'
import { codeItems } from '../../records/codes'
import { now } from '../../records/dates'
import { isQuantity } from '../../records/quantities'

export const packageTypes = codeItems('', { 1: '桶', 2: '罐', 3: '袋', 4: '其他' })

/** Code tables and plans are missing offline: fields that need them are chosen when the draft becomes a ledger entry. */
export function newDraft(): Draft {
  const time = now()
  const empty = {
    wastename: '',
    inboundnum: '',
    yield: '',
    productNum: '',
    sendee: '',
    storagelocation: '',
    sourceworkshop: '',
    leader: '',
    packageType: '',
    packagenum: '',
    lrr: '',
    jbr: '',
    storage: '',
    storageType: '',
    isWeight: '',
    isrealweight: '',
  }
  const fixed = { years: dayjs().year(), sourceData: 'APP', formType: 'ZR_TYPE', dataSource: '0', syFlag: 0 }
  return { intime: time, createtime: time, ...empty, ...fixed }
}

/** Why a draft can't be kept: the first check that fails. */
export function problemOf(draft: Draft) {
  return firstFailure([
    [draft.createtime > draft.intime, '产生时间大于入库时间'],
    [!draft.wastename, '请填写危险废物'],
    [!draft.inboundnum, '请填写入库量'],
    [!draft.sendee, '请填写接收人'],
    [!draft.leader, '请填写车间负责人'],
    [!draft.lrr, '请填写录入人'],
    [!draft.jbr, '请填写经办人'],
    [!isQuantity(draft.inboundnum), '请输入正确的入库量'],
    [!draft.packageType, '请选择包装类型'],
    [!isQuantity(draft.packagenum), '请输入正确的包装数量'],
  ])
}
