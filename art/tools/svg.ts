import sharp, { type Sharp } from 'sharp';

import type { Point } from '../brand/heart';

/** A flat facet. A thin line in its own colour closes the gap to its neighbours. */
export const facet = (points: Point[], colour: string, seam = 1.2) =>
  `<polygon points="${points.map(([x, y]) => `${x.toFixed(2)},${y.toFixed(2)}`).join(' ')}" ` +
  `fill="${colour}" stroke="${colour}" stroke-width="${seam}" stroke-linejoin="round"/>`;

export const place = (x: number, y: number, scale: number, content: string, turn = 0) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})">${content}</g>`;

/** Draws `content` on a page of this size. `scale` makes the picture larger than the page. */
export const render = (width: number, height: number, content: string, scale = 1): Sharp =>
  sharp(
    Buffer.from(
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" ` +
        `width="${width * scale}" height="${height * scale}">${content}</svg>`,
    ),
    { limitInputPixels: false, unlimited: true },
  );
