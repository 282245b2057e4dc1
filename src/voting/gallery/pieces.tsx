/*
 * Gives the gallery one piece, `HeartRow` with counts of 0, 3 and 5, so the same size and colours
 * can be compared at different counts.
 */
import { baseColors, themes } from '@/ui/colorStyles';
import { Case } from '@/ui/gallery/Case';
import type { Piece } from '@/ui/gallery/Piece';
import { HeartRow } from '../parts/HeartRow';

export const votingPieces: Piece[] = [
  {
    name: 'HeartRow',
    draw: () =>
      [0, 3, 5].map((count) => (
        <Case key={count} name={`${count} hjärtan`}>
          <HeartRow
            count={count}
            size={24}
            color={themes[3].main}
            emptyColor={baseColors.lightgray}
          />
        </Case>
      )),
  },
];
