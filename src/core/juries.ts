/** A viewer group: the birth years that belong to it, newest first, and its ages as text. */
export interface Jury {
  years: [newest: number, oldest: number];
  jury: number;
  span: string;
}

const YOUNGEST = 3;
const WIDTHS = [6, 5, 13, 14, 14, 14, 45];

/** Viewer groups 1 to 7 of a year, indexed by their number; nobody belongs to group 0. */
export function juriesOf(year: number): [Record<string, never>, ...Jury[]] {
  let from = YOUNGEST;
  const groups = WIDTHS.map((width, index): Jury => {
    const to = from + width;
    const isLast = index === WIDTHS.length - 1;
    const group: Jury = {
      years: [year - from, year - to],
      jury: index + 1,
      span: isLast ? `${from} + ` : `${from} - ${to}`,
    };
    from = to + 1;
    return group;
  });
  return [{}, ...groups];
}
