/*
 * Builds a jittered grid of corners and cuts its cells into triangles that share those corners, so
 * no gaps open.
 */
import type { Point } from '../brand/heart';

/** Large triangles that fill a page and more: a grid whose corners are moved at random. */
export function mesh(width: number, height: number, cell: number, random: () => number): Point[][] {
  // The grid starts one cell before the page and ends beyond it, so moved corners don't uncover an
  // edge.
  const columns = Math.ceil(width / cell) + 2;
  const rows = Math.ceil(height / cell) + 2;
  const corners = Array.from({ length: rows + 1 }, (_, row) =>
    Array.from({ length: columns + 1 }, (__, column): Point => [
      (column - 1 + (row % 2) / 2 + (random() - 0.5) * 0.62) * cell,
      (row - 1 + (random() - 0.5) * 0.62) * cell,
    ]),
  );
  return corners.slice(1).flatMap((below, row) =>
    below.slice(1).flatMap((belowRight, column) => {
      const [above, aboveRight] = [corners[row][column], corners[row][column + 1]];
      // Odd rows are shifted by half a cell, so the diagonal changes direction from row to row to
      // avoid long, thin triangles.
      return row % 2
        ? [
            [above, aboveRight, belowRight],
            [above, belowRight, below[column]],
          ]
        : [
            [above, aboveRight, below[column]],
            [aboveRight, belowRight, below[column]],
          ];
    }),
  );
}

export const middleOf = (corners: Point[]): Point => [
  corners.reduce((sum, [x]) => sum + x, 0) / corners.length,
  corners.reduce((sum, [, y]) => sum + y, 0) / corners.length,
];
