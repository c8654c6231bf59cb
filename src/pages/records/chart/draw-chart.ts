/*
 * Draws lines over time into an element with ECharts, as SVG. drawChart waits until the element
 * has a width, creates the chart once from what optionsOf builds, and afterwards only resizes it.
 * A changed Drawing therefore needs the returned function to be called and drawChart to run again.
 * optionsOf adds the marked point as one more series behind the lines, with its label placed by
 * placeOf.
 */
import { LineChart } from 'echarts/charts';
import { DataZoomInsideComponent, GridComponent, TooltipComponent } from 'echarts/components';
import { type EChartsCoreOption, init, use } from 'echarts/core';
import { SVGRenderer } from 'echarts/renderers';
import type { ChartFormat, ChartItem, ChartMark, ChartValue } from './chart-item';
import { markedValue, scaleOf } from './chart-scale';

// The core of ECharts brings no parts along: what the options name has to be registered here, or
// it is not drawn.
use([DataZoomInsideComponent, GridComponent, LineChart, SVGRenderer, TooltipComponent]);

export interface Drawing {
  items: readonly ChartItem[];
  format: ChartFormat;
  mark: ChartMark;
  /**
   * Writes the tooltip and the marked point, but the axis only for times; its other labels are
   * bare numbers.
   */
  write: (value: number) => string;
  /** A language for the names of the months. */
  locale: string;
}

/**
 * In ms. Neither the zoom nor the distance between ticks goes below it.
 */
const DAY = 86_400_000;
const AXIS_COLOR = '#a6b3bd';
const FONT = 'Raleway-Regular';
/** On a phone, more of them hide their line. */
const MOST_DOTS = 60;

const LINE = { show: true, lineStyle: { color: AXIS_COLOR, width: 2 } };
const LABEL = { color: AXIS_COLOR, fontFamily: FONT, fontSize: 11, fontWeight: 900, hideOverlap: true };

/** Draws into the element as soon as it has a size. Gives what removes the chart. */
export function drawChart(element: HTMLElement, drawing: Drawing): () => void {
  // Stays undefined until the element first has a width, so panning and removal have to allow for
  // that.
  let chart: ReturnType<typeof init> | undefined;
  const observer = new ResizeObserver(() => {
    // Pages below others in the stack have no size.
    if (!element.clientWidth) return;
    if (chart) chart.resize();
    else (chart = init(element)).setOption(optionsOf(drawing, getComputedStyle(element).getPropertyValue('--color-accent')));
  });
  observer.observe(element);

  /** The kit itself knows only one wheel, with which it zooms. */
  const pan = (event: WheelEvent): void => {
    // A movement that is mostly vertical is left to the kit and the page; only a sideways one
    // pans.
    if (!chart || Math.abs(event.deltaX) <= Math.abs(event.deltaY)) return;
    event.preventDefault();
    event.stopPropagation();
    const [{ start, end }] = chart.getOption()['dataZoom'] as [{ start: number; end: number }];
    // start and end are percent of the whole time range. With 20 to 60 shown, a deltaX of half the
    // width gives 0.5 * 40 = 20, so 40 to 80 is shown next.
    const wanted = (event.deltaX / element.clientWidth) * (end - start);
    // Keeps the width of the window at both edges: from 20 to 60 the shift stays between -20 and
    // 40.
    const shift = Math.min(Math.max(wanted, -start), 100 - end);
    chart.dispatchAction({ type: 'dataZoom', start: start + shift, end: end + shift });
  };
  // In the capture phase this runs before the kit's listener further inside, so stopPropagation
  // can keep a sideways wheel from zooming.
  element.addEventListener('wheel', pan, { capture: true });

  return () => {
    // The capture flag has to be the same as when adding, or the listener is not found and stays.
    element.removeEventListener('wheel', pan, { capture: true });
    observer.disconnect();
    chart?.dispose();
  };
}

/** What the kit is told. The accent colour comes from the page's style. */
export function optionsOf({ items, format, locale, mark, write }: Drawing, accent: string): EChartsCoreOption {
  // All lines share one value axis and one marked point, so their values are put together first.
  const values = items.flatMap((item) => item.values);
  const marked = markedValue(values, mark);
  const placeOfLabel = marked && placeOf(marked, pointsOf(values), mark);
  // Makes each formatter once and gives back a function, as creating an Intl.DateTimeFormat costs
  // far more than using it.
  const writeDate = (options: Intl.DateTimeFormatOptions) => {
    const formatter = new Intl.DateTimeFormat(locale, options);
    return (date: number) => formatter.format(date);
  };
  const [year, month, day, wholeDate] = [
    writeDate({ year: 'numeric' }),
    writeDate({ month: 'short' }),
    writeDate({ day: 'numeric', month: 'short' }),
    writeDate({ dateStyle: 'medium' }),
  ];
  // 1 January is written as its year, the first of another month as the month, and other days with
  // both: in English 1 March is Mar and 14 March is Mar 14.
  const writeTick = (time: number): string => {
    const date = new Date(time);
    if (date.getDate() !== 1) return day(time);
    return date.getMonth() === 0 ? year(time) : month(time);
  };
  // Hides what floating point leaves behind: 0.15000000000000002 becomes 0.15. Number also drops
  // the zeros that toFixed adds, so 80.00 becomes 80.
  const writeValue = (value: number): string => (format === 'time' ? write(value) : String(Number(value.toFixed(2))));
  return {
    animation: !matchMedia('(prefers-reduced-motion: reduce)').matches,
    grid: { top: 8, right: 36, bottom: 4, left: 4, containLabel: true },
    // A finger that moves up or down scrolls the page.
    dataZoom: { type: 'inside', filterMode: 'none', minValueSpan: DAY, preventDefaultMouseMove: false },
    tooltip: {
      trigger: 'axis',
      // Drawn, not written as HTML: units are texts of the server.
      renderMode: 'richText',
      confine: true,
      textStyle: { fontFamily: FONT },
      // The marked point is a series of its own at index items.length and would repeat a value:
      // with two lines, seriesIndex 2 is left out.
      formatter: (points: { seriesIndex: number; value: [date: number, value: number] }[]) =>
        [
          wholeDate(points[0]!.value[0]),
          ...points.filter(({ seriesIndex }) => seriesIndex < items.length).map(({ value }) => write(value[1])),
        ].join('\n'),
    },
    xAxis: {
      type: 'time',
      minInterval: DAY,
      splitNumber: 4,
      axisLine: LINE,
      axisTick: LINE,
      axisLabel: { ...LABEL, formatter: writeTick },
    },
    yAxis: {
      type: 'value',
      ...scaleOf(
        values.map(({ value }) => value),
        format,
      ),
      axisLine: LINE,
      axisTick: LINE,
      axisLabel: { ...LABEL, formatter: writeValue },
    },
    series: [
      ...items.map((item) => ({
        type: 'line',
        data: pointsOf(item.values),
        lineStyle: { color: item.color, width: item.values.length <= MOST_DOTS ? 3 : 1.5 },
        itemStyle: { color: item.color, opacity: 0.6 },
        areaStyle: { color: item.color, opacity: 0.6, origin: 'start' },
        symbol: 'circle',
        symbolSize: 6,
        showSymbol: item.values.length <= MOST_DOTS,
        showAllSymbol: true,
      })),
      ...(marked
        ? [
            {
              type: 'line',
              data: pointsOf([marked]),
              symbol: 'circle',
              symbolSize: 14,
              itemStyle: { color: accent, borderColor: '#fff', borderWidth: 2 },
              label: {
                show: true,
                ...placeOfLabel,
                formatter: write(marked.value),
                color: accent,
                fontFamily: FONT,
                fontSize: 18,
                fontWeight: 700,
              },
              z: 3,
            },
          ]
        : []),
    ],
  };
}

/** Away from the line and from the value axis. */
function placeOf({ date, value }: ChartValue, points: [date: number, value: number][], mark: ChartMark) {
  // The points come oldest first. With a single one, at(-2) gives undefined and the default puts
  // in the value itself, so nothing before it counts as higher.
  const [[first], [last], [, beforeNewest] = [0, value]] = [points[0]!, points.at(-1)!, points.at(-2)];
  // After a higher point the line comes down from above, so the label goes below: 66 after 70 is
  // written under its point.
  const isBelow = mark === 'lowest' || (mark === 'newest' && beforeNewest > value);
  // In the first tenth of the time range a centred text could reach over the axis. For dates from
  // 0 to 100, 9 is at the axis and 10 is not; with one date only, 0 < 0 is false and the text is
  // centred.
  const isAtAxis = date - first < (last - first) / 10;
  return { position: isBelow ? 'bottom' : 'top', align: isAtAxis ? 'left' : 'center' };
}

/** The oldest first, also of one day: the values come the other way round. */
function pointsOf(values: readonly ChartValue[]): [date: number, value: number][] {
  // map makes a new array, so reversing and sorting leave the input alone. The sort is stable: 71
  // and 70 of one date become 70, 71, which puts last the point that markedValue takes as the
  // newest.
  return values
    .map(({ date, value }): [number, number] => [date, value])
    .reverse()
    .sort(([one], [other]) => one - other);
}
