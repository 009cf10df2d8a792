/** Labels of the figures for producers and collection points. */
export const producerLabels = { bywc: '本月完成', jrwc: '今日完成', ycbj: '异常办结', zzjx: '正在进行' }
