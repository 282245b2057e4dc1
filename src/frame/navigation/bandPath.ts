import { fitted } from '@/core/deviceMetrics';

/** The outline of the bar, which has a bump in the middle. */
export function bandPath(width: number): string {
  const r = (size: number) => fitted(size, width);
  const bump = r(24);
  return [
    `M0,${r(25)}`,
    `h${(width - r(200)) / 2}`,
    `c${r(60)},0,${r(55)},${-bump},${r(100)},${-bump}`,
    `c${r(45)},0,${r(40)},${bump},${r(100)},${bump}`,
    `H${width}V${r(95)}H0v${r(95)}z`,
  ].join('');
}
