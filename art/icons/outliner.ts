import { readFileSync } from 'node:fs';

import PathKitInit, { type Path } from 'pathkit-wasm/bin/pathkit.js';

import type { Drawing } from './drawings';
import { EM } from './selection';
import { windHoles } from './winding';

const UNIT = EM / 24;
const PEN = 2.7;
const CORNER = 2;

/** Turns drawings of lines and shapes on the grid of 24 into one filled outline each. */
export async function makeOutliner() {
  const kit = await PathKitInit({
    wasmBinary: readFileSync(require.resolve('pathkit-wasm/bin/pathkit.wasm')),
  });

  const read = (path: string): Path => {
    const shape = kit.FromSVGString(path);
    if (!shape) throw new Error(`This is no path: ${path}`);
    return shape;
  };
  const scaled = (shape: Path, by: number) => shape.transform(by, 0, 0, 0, by, 0, 0, 0, 1);
  // Joining and cutting may move a curve by a quarter of a unit, so first scale it to the font's
  // small units.
  const shapeOf = (path: string) => scaled(read(path), UNIT);

  const line = (path: string, pen: number) => {
    const shape = shapeOf(path);
    shape.stroke({
      width: pen * UNIT,
      cap: kit.StrokeCap.ROUND,
      join: kit.StrokeJoin.ROUND,
      miter_limit: 4,
    });
    shape.simplify();
    return shape;
  };
  const solid = (path: string, corner: number) => {
    const shape = shapeOf(path);
    if (corner) shape.op(line(path, corner), kit.PathOp.UNION);
    return shape;
  };

  return {
    /** In the font's units. y grows downwards. */
    outline({ strokes }: Drawing): string {
      const icon = kit.NewPath();
      for (const [kind, path, pen] of strokes) {
        if (kind === 'line') icon.op(line(path, pen ?? PEN), kit.PathOp.UNION);
        if (kind === 'solid') icon.op(solid(path, pen ?? CORNER), kit.PathOp.UNION);
        if (kind === 'cut') icon.op(line(path, pen ?? PEN), kit.PathOp.DIFFERENCE);
        if (kind === 'hole') icon.op(solid(path, pen ?? 0), kit.PathOp.DIFFERENCE);
      }
      // Written at its full size, each round corner would become dozens of curves.
      const coarse = scaled(icon, 1 / 64).toSVGString();
      return windHoles(scaled(read(coarse), 64).toSVGString());
    },

    /** In a font, y grows upwards from the baseline. */
    turnUpwards: (path: string, ascent: number) =>
      read(path).transform(1, 0, 0, 0, -1, ascent, 0, 0, 1).toSVGString(),
  };
}
