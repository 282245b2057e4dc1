import { NAVY } from '../brand/palette';
import { groupPaint, paintOf } from '../solids/paint';
import { mix } from '../tools/colour';
import { randomFrom } from '../tools/random';
import { place } from '../tools/svg';
import { person, skinTones } from './person';
import { heartOf } from './robot';

export interface Row {
  y: number;
  /** How many people share the width, and how large each is. */
  people: number;
  size: number;
  colour: string;
}

const CUTS = ['short', 'long', 'bun'] as const;

/** People in front of the stage, dark against its light. Some hold up a heart. */
export function crowd(width: number, rows: Row[]): string {
  const random = randomFrom(8);
  return rows
    .flatMap(({ y, people, size, colour }, row) => {
      const paint = [0, 0.25, 0.55, 0.85, 1].map((part) => mix(NAVY, colour, part));
      return Array.from({ length: people }, (_, i) => {
        const x = ((i + 0.5) / people) * width + (random() - 0.5) * 52 * size;
        const lower = y + random() * 44 * size;
        // People in the middle don't raise their arms, or they would hide the stage.
        const isRaised = (i + row) % 3 === 0 && Math.abs(x - width / 2) > 90 * size;
        const one = person({
          skin: paint,
          clothes: paint,
          hair: paint,
          isFromBehind: true,
          cut: CUTS[Math.floor(random() * 3)],
          head: [10, (random() - 0.5) * 40, (random() - 0.5) * 14],
          left: isRaised ? [-66, -92, 10] : undefined,
          right: (i + row) % 4 === 1 ? [62, -88, 10] : undefined,
        });
        const heart = heartOf(1 + Math.floor(random() * 7), 46, -8);
        return place(x, lower, size, (isRaised ? place(-68, -128, 1, heart) : '') + one);
      });
    })
    .join('');
}

/** A picture for any group: three people in a circle that is 196 wide. */
export function threeViewers(): string {
  const people = [
    [-46, 14, 0.74, 3],
    [46, 14, 0.74, 5],
    [0, 20, 0.92, 4],
  ]
    .map(([x, y, size, group], i) =>
      place(
        x,
        y,
        size,
        person({
          skin: skinTones[i],
          hair: paintOf(['#7a3f24', '#2a2036', '#d99a3a'][i]),
          clothes: groupPaint(group),
          cut: (['long', 'bun', 'short'] as const)[i],
          face: 'glad',
        }),
      ),
    )
    .join('');
  const round = '<clipPath id="round"><circle r="98"/></clipPath>';
  return `${round}<g clip-path="url(#round)">${people}</g>`;
}
