/*
 * Draws eight small pictures for reactions and saves them in the order of the object's keys, so
 * reaction_1 is love and reaction_8 queasy; inserting or moving a key renames the ones after it.
 * Faces are a faceted ball with flat features painted over it, around an origin in the middle of
 * the head. The drawings are strings built on import, and rendering waits for the exported drawing
 * function.
 */
import { NAVY } from '../brand/palette';
import { heartOf } from '../figures/robot';
import { ball, corners } from '../solids/bodies';
import { draw, groupPaint, type Paint } from '../solids/paint';
import { sized } from '../solids/pose';
import { saveAsset } from '../tools/files';
import { facet, place, render } from '../tools/svg';

const SIDE = 144;
export const SUNNY = ['#f09000', '#ffb414', '#ffcc24', '#ffdf4d', '#fff09a'];
const ROSY = ['#d23aa8', '#ff6ece', '#ff8fda', '#ffb3e7', '#ffd6f2'];
const LIME = ['#4f8f0a', '#74b500', '#93d115', '#b0e63a', '#d6f78a'];

export const line = (path: string, pen = 9, colour = NAVY) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${pen}" stroke-linecap="round" stroke-linejoin="round"/>`;
/**
 * The outline of 3 rounds the corners and makes a shape 1.5 larger on each side.
 */
const shape = (path: string, colour = NAVY) =>
  `<path d="${path}" fill="${colour}" stroke="${colour}" stroke-width="3" stroke-linejoin="round"/>`;
export const oval = (x: number, y: number, wide: number, high: number, colour = NAVY) =>
  `<ellipse cx="${x}" cy="${y}" rx="${wide}" ry="${high}" fill="${colour}"/>`;
/**
 * Repeats a half with x negated, so an oval at -23 gets a twin at 23. Uneven details, such as the
 * glints on the dark glasses, have to stay outside it.
 */
export const mirrored = (half: string) => `${half}<g transform="scale(-1 1)">${half}</g>`;
/**
 * At size 1 the drop reaches from -15 at its tip to 16, so x and y mark roughly its middle.
 */
export const tear = (x: number, y: number, size: number, turn: number, colour: string) =>
  place(
    x,
    y,
    size,
    shape('M0 -15C5 -6 10 0 10 6A10 10 0 0 1 -10 6C-10 0 -5 -6 0 -15z', colour),
    turn,
  );

/**
 * The features come after the ball because it would otherwise hide them. A scale of 70 leaves
 * about 2 units to the edge of a picture 144 wide.
 */
export const head = (paint: Paint, seed: number, features: string) =>
  draw(ball(2, 1, seed), paint, sized(70)) + features;

/**
 * The teeth and tongue lie over the dark mouth and must follow it.
 */
const grin =
  shape('M-35 10H35C33 58 -33 58 -35 10z') +
  shape('M-29 14H29L27 21H-27z', '#ffffff') +
  shape('M-14 39Q0 29 14 39Q0 47 -14 39z', '#ff6f8f');

/** Each has its own colour, because at the size of a letter that is the clearest difference. */
const feelings = {
  love: place(0, 3, 1, heartOf(5, 140)),
  laughing: head(
    SUNNY,
    3,
    mirrored(line('M-38 -31L-17 -20L-39 -11') + tear(-56, 8, 1.05, 38, '#2fb4f5')) + grin,
  ),
  amazed: head(
    groupPaint(4),
    7,
    mirrored(oval(-24, -17, 17, 20, '#ffffff') + oval(-23, -16, 8, 9)) + oval(0, 32, 15, 20),
  ),
  sad: head(
    groupPaint(3),
    11,
    mirrored(oval(-23, -4, 8, 10) + line('M-42 -19L-17 -31', 8)) +
      line('M-20 38Q0 16 20 38') +
      tear(38, 25, 1.15, 0, '#ffffff'),
  ),
  angry: head(
    groupPaint(6),
    5,
    mirrored(
      shape('M-42 -20L-11 -5C-14 14 -46 10 -42 -20z', '#ffffff') +
        oval(-23, -4, 7, 7) +
        line('M-46 -27L-9 -8', 11),
    ) + line('M-23 38Q0 20 23 38', 10),
  ),
  cool: head(
    groupPaint(2),
    13,
    line('M-62 -26H62', 8) +
      mirrored(shape('M-55 -27H-6C-4 18 -56 18 -55 -27z')) +
      line('M-43 -9L-33 -19M18 -9L28 -19', 4, '#ffffff') +
      line('M-22 31Q6 47 29 23'),
  ),
  dazzled: head(
    ROSY,
    17,
    mirrored(
      place(
        -28,
        -21,
        1,
        facet(corners(10, 27, 0.5), NAVY, 6) + facet(corners(10, 25, 0.5), SUNNY[3]),
        -10,
      ),
    ) + place(0, 9, 0.85, grin),
  ),
  queasy: head(
    LIME,
    19,
    mirrored(line('M-37 -29L-15 -7M-15 -29L-37 -7')) +
      shape('M-2 24H26V40A14 14 0 0 1 -2 40z', '#f0418f') +
      line('M-29 25Q-14 17 0 23T30 22'),
  ),
};

/** The reactions to a post or a message. */
export async function drawReactions(): Promise<void> {
  for (const [index, feeling] of Object.values(feelings).entries()) {
    const picture = render(SIDE, SIDE, place(SIDE / 2, SIDE / 2, 1, feeling));
    const png = picture.png({ palette: true, quality: 95, effort: 10 });
    saveAsset(`img/reactions/reaction_${index + 1}.png`, await png.toBuffer());
  }
}
