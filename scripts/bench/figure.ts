import type { WatchedPage } from './watchedPage';

/** Measures one value, with a new page, and a backend that was just reset. */
export type Measure = (watched: WatchedPage) => Promise<number>;

export interface Figure {
  name: string;
  unit?: string;
  /** The highest value that is still good. */
  most?: number;
  /** With a processor at a quarter of its speed, like an old phone. */
  atQuarter?: boolean;
  /** The value differs from run to run, so take the median of five. Always true for "ms". */
  varies?: boolean;
  measure: Measure;
  /**
   * Something to compare the figure with, mostly the blank app. The figure may be at most
   * `mostTimes` times as high.
   */
  beside?: { name?: string; mostTimes?: number; measure: Measure };
}

/** Long work that several figures need is done once, on the page of the first. */
export function shared<Result>(work: (watched: WatchedPage) => Promise<Result>) {
  let result: Promise<Result> | undefined;
  return (watched: WatchedPage) => (result ??= work(watched));
}

export interface Reading {
  value: number;
  beside?: number;
}

const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1];

/** Measures a figure and its comparison in turns, so that a busy machine slows both. */
export async function read(
  { unit, varies, measure, beside }: Figure,
  take: (measure: Measure) => Promise<number>,
): Promise<Reading> {
  const values: number[] = [];
  const others: number[] = [];
  while (values.length < (varies || unit === 'ms' ? 5 : 1)) {
    values.push(await take(measure));
    if (beside) others.push(await take(beside.measure));
  }
  return { value: median(values), beside: median(others) };
}

const shown = (value: number, unit = '') =>
  `${Number(value.toFixed(value < 10 ? 2 : 0))} ${unit}`.trim();

/** The figure's line in the report, and whether it misses a limit. */
export function judge(figure: Figure, { value, beside }: Reading) {
  const remarks: string[] = [];
  let isMiss = Number.isNaN(value);
  const hold = (limit: number, text: string) => {
    const holds = value <= limit;
    isMiss ||= !holds;
    remarks.push(`${holds ? 'within' : 'ABOVE'} ${text}`);
  };

  if (figure.beside && beside !== undefined) {
    const { name = 'blank app', mostTimes } = figure.beside;
    remarks.push(`${name} ${shown(beside, figure.unit)}`);
    if (beside > 0) remarks.push(`${shown(value / beside)} times that`);
    if (mostTimes !== undefined) hold(mostTimes * beside, `${mostTimes} times`);
  }
  if (figure.most !== undefined) hold(figure.most, shown(figure.most, figure.unit));

  const measured = shown(value, figure.unit).padStart(9);
  return { isMiss, line: `${figure.name.padEnd(66)} ${measured}   ${remarks.join(', ')}` };
}
