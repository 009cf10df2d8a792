/** The figures of whoever hands waste over. */
export const producerLabels = { bywc: '本月完成', jrwc: '今日完成', ycbj: '异常办结', zzjx: '正在进行' }
