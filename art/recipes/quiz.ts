/*
 * Renders the quiz logo, four intro scenes and a set of square faces, and saves them one at a
 * time. The scenes are functions that return SVG strings, joined from back to front. Solid objects
 * such as the crown and the stopwatch hold one base pose, and their parts are posed relative to
 * it, so the whole can be moved or tilted in one place.
 */
import { read } from '../brand/heart';
import { NAVY } from '../brand/palette';
import { digit } from '../figures/digits';
import { heartOf } from '../figures/robot';
import { bolt, bubble, question, shadow, STEEL } from '../figures/things';
import { viewer } from '../portraits/acts';
import { portrait as photograph } from '../portraits/portrait';
import { ball, corners, limb, plate, slab } from '../solids/bodies';
import { DARK, draw, groupPaint, laid, WHITE } from '../solids/paint';
import { at, posed, sized, turned } from '../solids/pose';
import { saveAsset } from '../tools/files';
import { place, render } from '../tools/svg';
import { column, fan, ground, SIZE, starAt } from './onboarding/scenery';
import { quizLogo } from './profileBlocks';

/**
 * Faces are saved as 0.jpg to 45.jpg, whereas the intro files count from 1.
 */
const STRANGERS = 46;

const faceToFace = () =>
  ground(3, 11) +
  place(250, 590, 2.7, fan(1, { head: [0, 24, 4], right: [74, 10, 50] })) +
  place(710, 590, 2.7, fan(0, { head: [0, -24, -4], left: [-70, 50, 50] })) +
  bubble(
    groupPaint(5),
    posed(sized(1.9), turned(0, 10, -6), at(490, 230)),
    question('#ffffff', 9),
  ) +
  starAt(150, 210, 44, 7, -12) +
  starAt(820, 220, 36, 2, 14);

/**
 * The tip tilts a bar around its long axis; 24, 0 and -24 from top to bottom make the three look
 * like the front of one drum.
 */
const reel = (y: number, group: number, tip: number, sign: string) => {
  const pose = posed(turned(tip, -8), at(480, y));
  const line = '<rect x="-120" y="-15" width="340" height="30" rx="15" fill="#ffffff"/>';
  return (
    draw(slab(plate(620, 160, 36, 3), 70), groupPaint(group), pose) +
    laid(posed(at(0, 0, 36), pose), place(-205, 0, 1, sign) + line)
  );
};

const reels = () =>
  ground(2, 4) +
  shadow(480, 820, 320) +
  reel(270, 4, 24, heartOf(7, 90)) +
  reel(480, 5, 0, place(0, 0, 1.9, question('#ffffff', 9))) +
  reel(690, 3, -24, heartOf(1, 90)) +
  starAt(810, 400, 60, 7, 14);

const crown = (x: number, y: number) => {
  const pose = posed(sized(3), turned(6, -16, 8), at(x, y));
  // Passing the crown's pose last makes the pearls follow it. They sit 2 above the crown's points,
  // for example at -31 over the point at -29.
  const pearl = ([across, up]: number[]) =>
    draw(ball(2, 1, 3), groupPaint(5), posed(sized(6), at(across, up, 6), pose));
  return (
    draw(slab(read('-29,28 -36,-16 -15,1 0,-29 15,1 36,-16 29,28'), 16), groupPaint(7), pose) +
    [
      [-36, -18],
      [0, -31],
      [36, -18],
    ]
      .map(pearl)
      .join('')
  );
};

const fourRounds = () =>
  ground(4, 9) +
  shadow(480, 810, 400) +
  [3, 2, 1, 5]
    .map((group, round) => {
      // Steps are 180 apart and each rises by 85: the fourth stands at x 745 with its top at 395.
      // The crown at 745, 275 has fixed coordinates and must move along with it.
      const [x, top] = [205 + 180 * round, 650 - 85 * round];
      return column(x, top, 160, group) + place(x, top + 80, 1.9, digit(round + 1, '#ffffff'));
    })
    .join('') +
  crown(745, 275) +
  starAt(230, 330, 56, 7, -12) +
  starAt(450, 220, 38, 2, 10);

const stopwatch = () => {
  const pose = posed(turned(0, -12, 8), at(480, 520));
  const ticks = corners(12, 175).map(
    ([x, y]) => `<circle cx="${x}" cy="${y}" r="10" fill="${NAVY}"/>`,
  );
  // The wedge of radius 150 reaches from straight up to 130, -75, which is 60 degrees or two of
  // the twelve ticks. The hand lies along its far edge, and the ticks at 175 stay clear of it.
  const dial =
    '<path d="M0 0V-150A150 150 0 0 1 130 -75z" fill="#09E0BA"/>' +
    `<path d="M0 0L130 -75" stroke="${NAVY}" stroke-width="20" stroke-linecap="round"/><circle r="24" fill="${NAVY}"/>`;
  // Depth goes up in small steps: the case ends at 45, half of 90, the white face is 10 thick
  // around 46 and the markings lie at 52, so nothing sinks into what is behind it.
  return (
    ground(7, 6) +
    shadow(480, 830, 260) +
    draw(limb([0, -240, 0], [0, -310, 0], 24), STEEL, pose) +
    draw(slab(plate(130, 50, 14), 70), DARK, posed(at(0, -325), pose)) +
    draw(limb([170, -170, 0], [220, -220, 0], 28), DARK, pose) +
    draw(slab(corners(16, 265), 90), groupPaint(4), pose) +
    draw(slab(corners(16, 215), 10), WHITE, posed(at(0, 0, 46), pose)) +
    laid(posed(at(0, 0, 52), pose), ticks.join('') + dial) +
    bolt(4, posed(turned(0, 0, -14), at(140, 330))) +
    starAt(830, 700, 44, 5, 12)
  );
};

/** The logo of the quiz, the cards of its intro, and the faces of its search. */
export async function drawQuiz(): Promise<void> {
  const logo = render(300, 216, quizLogo(), 2.66).png({ palette: true, quality: 95, effort: 10 });
  saveAsset('img/quiz/logo_big.png', await logo.toBuffer());
  for (const [index, scene] of [faceToFace, reels, fourRounds, stopwatch].entries()) {
    const jpeg = { quality: 84, chromaSubsampling: '4:4:4', mozjpeg: true };
    saveAsset(
      `img/quiz/intro${index + 1}.jpg`,
      await render(SIZE, SIZE, scene()).jpeg(jpeg).toBuffer(),
    );
  }
  for (let index = 0; index < STRANGERS; index++) {
    const face = photograph(viewer(`stranger ${index}`), 'square', 200);
    saveAsset(
      `img/quiz/avatar_rnd/${index}.jpg`,
      await face.jpeg({ quality: 72, mozjpeg: true }).toBuffer(),
    );
  }
}
