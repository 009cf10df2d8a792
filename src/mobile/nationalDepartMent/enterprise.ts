import type { NationalEnterprise } from '../../records/enterprise'
import { initProvince } from '../../shell/codes'

export const categories = { 1: '危险废物环境重点监管单位', 2: '危险废物环境简化监管单位', 3: '危险废物环境登记监管单位' }

/** The area of an enterprise in words. */
export const arename = ({ dwszsf, dwszcs, dwszqx }: NationalEnterprise) => initProvince(dwszsf, dwszcs, dwszqx)
