import type { WatchedPage } from './watchedPage';

/** Gets a fresh page, and a backend as it is seeded. */
export type Measure = (watched: WatchedPage) => Promise<number>;

export interface Figure {
  name: string;
  unit?: string;
  /** What is still good. */
  most?: number;
  /** With the processor at a quarter of its speed, as on an old phone. */
  atQuarter?: boolean;
  /** It differs from run to run, so the median of five counts. A figure in "ms" always does. */
  varies?: boolean;
  measure: Measure;
  /** What it is compared with, mostly the blank app, and how many times that is still good. */
  beside?: { name?: string; mostTimes?: number; measure: Measure };
}

/** Long work that several figures tell of: it is done once, on the page of the first that asks. */
export function shared<Result>(work: (watched: WatchedPage) => Promise<Result>) {
  let result: Promise<Result> | undefined;
  return (watched: WatchedPage) => (result ??= work(watched));
}

export interface Reading {
  value: number;
  beside?: number;
}

const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1];

/** A figure and what it is compared with take turns, so that a busy machine slows both alike. */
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

/** The figure's line of the report, and whether it misses a limit. */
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
