/*
 * Draws a tilted sheet of paper as SVG markup and lays its folds, stamp and numbered boxes on the
 * front. One pose carries both the solid sheet and the flat drawing, so changing it moves them
 * together. The 13 in the second pose is half the sheet's thickness of 26.
 */
import { read } from '../../brand/heart';
import { groups } from '../../brand/palette';
import { digit } from '../../figures/digits';
import { heartOf } from '../../figures/robot';
import { plate, slab } from '../../solids/bodies';
import { draw, laid, WHITE } from '../../solids/paint';
import { at, posed, turned } from '../../solids/pose';
import { facet, place } from '../../tools/svg';

/** A letter with a postal code, of which only the five digits matter. */
export function letter(): string {
  const pose = posed(turned(6, -8, -3), at(480, 520));
  const paper = plate(760, 480, 24, 2);
  // The four triangles share the point 20,10 and together fill the 760 by 480 sheet. Their outer
  // corners are square, so the clip path below trims them to the paper's radius of 24.
  const folds = [
    '-380,-240 380,-240 20,10',
    '-380,-240 20,10 -380,240',
    '380,-240 380,240 20,10',
    '-380,240 20,10 380,240',
  ].map((shape, i) => facet(read(shape), ['#ffffff', '#f6f5fc', '#eceaf7', '#f1eff9'][i], 1));
  const boxes = [1, 2, 3, 4, 5].map((value, i) => {
    const x = (i - 2) * 134;
    const colour = groups[[4, 5, 6, 3, 4][i]].shades[0];
    return (
      `<rect x="${x - 56}" y="46" width="112" height="140" rx="18" fill="#ffffff" stroke="${colour}" stroke-width="8"/>` +
      place(x, 116, 1.9, digit(value, colour, 10))
    );
  });
  const stamp =
    '<rect x="196" y="-200" width="140" height="164" rx="8" fill="#ffffff" stroke="#d5d0ee" stroke-width="5" stroke-dasharray="11 9"/>' +
    place(266, -116, 1, heartOf(5, 104));
  return (
    draw(slab(paper, 26), WHITE, pose) +
    laid(
      posed(at(0, 0, 13), pose),
      `<clipPath id="paper"><rect x="-380" y="-240" width="760" height="480" rx="24"/></clipPath>` +
        `<g clip-path="url(#paper)">${folds.join('')}</g>${stamp}${boxes.join('')}`,
    )
  );
}
