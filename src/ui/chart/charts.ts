import type { BarSeriesOption, LineSeriesOption, PieSeriesOption } from 'echarts/charts'
import type { GridComponentOption, LegendComponentOption, TitleComponentOption, ToolboxComponentOption, TooltipComponentOption } from 'echarts/components'
import type { ComposeOption } from 'echarts/core'
import { isNativeApp } from '../../shell/isNativeApp'

type Option = ComposeOption<
  BarSeriesOption | LineSeriesOption | PieSeriesOption
  | GridComponentOption | LegendComponentOption | TitleComponentOption | ToolboxComponentOption | TooltipComponentOption
>

/** What `Chart` draws. */
export interface Drawing {
  option: Option
  /** The same as text, for screen readers. */
  text: string
  /** All figures are 0, or there are none. */
  isEmpty: boolean
}

type Figure = string | number | null | undefined

/** A figure that the server leaves out counts as 0. */
const numberOf = (figure: Figure) => Number(figure) || 0

const withUnit = (unit: string) => (value: unknown) => `${value} ${unit}`

function drawing(names: string[], quantities: Record<string, number[]>, unit: string, option: Option): Drawing {
  const lines = Object.entries(quantities).map(([name, figures]) => `${name}：${figures.map((figure, index) => `${names[index]} ${figure} ${unit}`).join('，')}`)
  return { option, text: lines.join('；'), isEmpty: !Object.values(quantities).flat().some(Boolean) }
}

/** The margins are measured from the axis labels, not from the axes. */
const grid = { bottom: 4, left: 4, outerBoundsMode: 'same', outerBoundsContain: 'axisLabel' } as const

/** Horizontal bars to compare quantities, the first name at the top. */
export function barChart(names: string[], figures: Record<string, Figure[]>, unit: string): Drawing {
  const quantities = Object.fromEntries(Object.entries(figures).map(([name, values]) => [name, values.map(numberOf)]))
  return drawing(names, quantities, unit, {
    legend: { top: 0 },
    tooltip: { trigger: 'axis', axisPointer: { type: 'shadow' }, valueFormatter: withUnit(unit) },
    grid: { ...grid, top: 40, right: 20 },
    xAxis: { type: 'value', min: 0, boundaryGap: [0, 0.01], splitNumber: 3 },
    yAxis: { type: 'category', data: names, inverse: true, axisLabel: { width: 84, overflow: 'break' } },
    series: Object.entries(quantities).map(([name, data]) => ({ type: 'bar', name, data, barMaxWidth: 18 })),
  })
}

/** A ring of the parts of a whole, or of quantities to compare. With `colours`, each part is labelled with its figure and its share. */
export function ringChart(parts: Record<string, Figure>, unit: string, colours?: string[]): Drawing {
  const names = Object.keys(parts)
  const figures = Object.values(parts).map(numberOf)
  const isLabelled = !!colours && figures.some(Boolean)
  return drawing(names, { 其中: figures }, unit, {
    ...colours && { color: colours },
    legend: { top: 0, orient: colours ? 'horizontal' : 'vertical' },
    tooltip: { trigger: 'item', valueFormatter: withUnit(unit) },
    series: {
      type: 'pie',
      stillShowZeroSum: false,
      radius: colours ? ['40%', '60%'] : ['50%', '70%'],
      center: ['50%', '60%'],
      percentPrecision: 0,
      label: { show: isLabelled, formatter: '{c}\n({d}%)', overflow: 'none' },
      labelLine: { show: isLabelled, length: 8, length2: 4 },
      data: names.map((name, index) => ({ name, value: figures[index] })),
    },
  })
}

const months = Array.from({ length: 12 }, (_, index) => `${index + 1}月`)

/** A pin has room for five digits; a tap tells the exact quantity. */
const pinLabel = ({ value }: { value?: unknown }) => String(Number(value) < 100 ? value : Math.round(Number(value)))

/** A pin that points up to its month. */
const hangingPin = { symbolRotate: 180, label: { offset: [0, 14] } }

/** A line chart of one year. A month without a figure counts as 0. */
export function monthlyChart(title: string, name: string, figureOf: (month: string) => Figure, unit: string): Drawing {
  const data = months.map((_, index) => numberOf(figureOf(String(index + 1))))
  const [highest, lowest] = [Math.max(...data), Math.min(...data)]
  return drawing(months, { [name]: data }, unit, {
    title: { text: title, top: 0, left: 'center', textStyle: { fontSize: 15 } },
    legend: { top: 30 },
    tooltip: { trigger: 'axis', axisPointer: { type: 'shadow' }, valueFormatter: withUnit(unit) },
    toolbox: {
      orient: 'vertical',
      right: 0,
      top: 40,
      itemSize: 20,
      itemGap: 20,
      padding: 0,
      feature: { dataView: {}, magicType: { type: ['line', 'bar'] }, restore: {}, ...!isNativeApp() && { saveAsImage: { name: title } } },
    },
    grid: { ...grid, top: 92, right: 52 },
    xAxis: { type: 'category', boundaryGap: false, data: months },
    // Room for the pin of the first month beside the labels.
    yAxis: { type: 'value', min: 0, axisLabel: { formatter: `{value} ${unit}`, margin: 20 } },
    series: {
      type: 'line',
      name,
      data,
      // A value of 0 has no pin, which would only hide the axis.
      markPoint: {
        symbolSize: 60,
        label: { fontSize: 11, formatter: pinLabel },
        data: [
          ...highest ? [{ type: 'max', name: '最大值' } as const] : [],
          // If there is room, the pin hangs below the line, away from the label of the average.
          ...lowest ? [{ type: 'min', name: '最小值', ...lowest > highest / 3 && hangingPin } as const] : [],
        ],
      },
      markLine: { data: highest ? [{ type: 'average', name: '平均值' }] : [], label: { position: 'insideStartTop', formatter: '{b} {c}', textBorderColor: '#fff', textBorderWidth: 2 } },
    },
  })
}
