/** A badge is drawn in a square of this many units. */
export const BADGE = 60;

const MIDDLE = BADGE / 2;

/** A star or a seal, with one point straight up. */
function pointed(points: number, outer: number, inner: number, y = MIDDLE): string {
  const corners = Array.from({ length: 2 * points }, (_, at) => {
    const [angle, radius] = [(at * Math.PI) / points, at % 2 ? inner : outer];
    const corner = [MIDDLE + radius * Math.sin(angle), y - radius * Math.cos(angle)];
    return corner.map((value) => value.toFixed(2)).join(' ');
  });
  return `M${corners.join('L')}Z`;
}

const circle = (radius: number) =>
  `M${MIDDLE - radius} ${MIDDLE}a${radius} ${radius} 0 1 0 ${2 * radius} 0` +
  `a${radius} ${radius} 0 1 0 ${-2 * radius} 0Z`;

const HEART =
  'M25 28.2L26.1 26.2L28.4 25.7L30 27.2L31.6 25.7L33.9 26.2L35 28.2L34.3 31.2L30 34.5L25.7 31.2Z';

export const sealOutline = pointed(10, 30, 24.5);

/** The shining part of each badge, as paths for the even-odd rule. */
export const badgeOutlines = {
  hof: circle(30) + circle(26.6),
  esc: sealOutline + pointed(10, 25.4, 20.7) + HEART,
  spc: pointed(5, 23.1, 10.5, 31.1),
};
