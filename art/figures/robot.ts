/*
 * Draws a viewer group's heart and the robot that carries it, once on its chest and once on its
 * antenna. Every solid part of the robot ends in one pose for the whole figure's lean; the head
 * adds its own pose before that, and the screen's face is laid on a plane just in front of the
 * head. As with the people, the order of the joined strings replaces any depth test.
 */
import { heart, HEART_HEIGHT, HEART_WIDTH } from '../brand/heart';
import { groups, NAVY } from '../brand/palette';
import { ball, corners, limb, plate, slab } from '../solids/bodies';
import { DARK, draw, groupPaint, laid, paleOf } from '../solids/paint';
import { at, posed, sized, turned, type Vec } from '../solids/pose';
import { mix } from '../tools/colour';
import { facet, place } from '../tools/svg';
import { face, type Mood } from './faces';

/** The heart of a viewer group, with its middle at 0,0. */
export const heartOf = (group: number, width: number, turn = 0) =>
  place(
    0,
    0,
    width / HEART_WIDTH,
    `<g transform="translate(${-HEART_WIDTH / 2} ${-HEART_HEIGHT / 2})">` +
      heart
        .map(({ points, shade }) =>
          facet(points, groups[group].shades[shade], (0.5 * HEART_WIDTH) / width),
        )
        .join('') +
      '</g>',
    turn,
  );

/**
 * `behind`, `between` and `held` are finished SVG and go in as they are. Neither the lean nor the
 * head's pose moves them, so the caller has to draw them where they belong.
 */
export interface Robot {
  group: number;
  mood: Mood;
  /** How far the head nods, turns and leans. */
  head?: [number, number, number];
  /** The positions of its hands, from its middle. */
  left?: Vec;
  right?: Vec;
  /** How far the antenna is bent, and how far the head is above the body. */
  antenna?: number;
  /**
   * Raises only the head. The body stays, and the gap is left for `between` to fill.
   */
  neck?: number;
  /** Drawings behind the robot, in place of its neck, and in its hands. */
  behind?: string;
  between?: string;
  held?: string;
  lean?: number;
}

/**
 * Shared by the solid screen and the flat polygon on it, so the two keep the same outline.
 */
const SCREEN = plate(142, 88, 30, 4);
/**
 * Joining a point gives "x,y", the form that a polygon's `points` takes.
 */
const outline = SCREEN.map((point) => point.join()).join(' ');

/** The app's robot, about 300 high, its middle at 0,0. */
export function robot(wish: Robot): string {
  const { group, head = [0, 0, 0], left = [-92, 74, 18], right = [92, 74, 18] } = wish;
  const shell = groupPaint(group);
  const joint = paleOf(group);
  const glow = mix(groups[group].shades[3], '#ffffff', 0.45);
  const all = turned(0, 0, wish.lean ?? 0);

  const arm = (side: -1 | 1, hand: Vec) => {
    const shoulder: Vec = [side * 50, 52, 0];
    // Halfway to the hand, then 14 outwards and 12 down, so that a straight reach still shows a
    // bend. The default right hand gives 71 + 14 = 85 across, 63 + 12 = 75 down and 9 forwards.
    const elbow: Vec = [
      (shoulder[0] + hand[0]) / 2 + side * 14,
      (shoulder[1] + hand[1]) / 2 + 12,
      hand[2] / 2,
    ];
    return (
      draw(limb(shoulder, elbow, 9, 9), joint, all) +
      draw(limb(elbow, hand, 9, 10), joint, all) +
      draw(ball(2, 1, 4), shell, posed(sized(17), at(...hand), all))
    );
  };
  const leg = (side: -1 | 1) =>
    draw(limb([side * 22, 104, 0], [side * 24, 136, 0], 10), joint, all) +
    draw(ball(2.6, 1, 7), shell, posed(sized(24, 13, 26), at(side * 27, 140, 8), all));

  // The head turns about its own middle before it is raised. A neck of 20 puts that middle at -62
  // instead of -42.
  const skull = posed(turned(...head), at(0, -42 - (wish.neck ?? 0), 30), all);
  // The screen is 10 thick around z 66, so its front is at 71. This plane, at 74, keeps the face
  // clear of it.
  const front = posed(at(0, 0, 74), skull);
  const body =
    draw(ball(2.8, 1, 12), joint, posed(sized(54, 52, 40), at(0, 74, 0), all)) +
    laid(posed(at(0, 80, 40), all), heartOf(group, 38));
  // The rod bends less than the heart on it: for 10, the rod ends at x 7, while the heart sits at
  // 10 and is turned by 10.
  const tip = wish.antenna ?? 0;

  // The sign of a hand's z picks the arm's place: below zero it goes behind the body, otherwise it
  // comes last, over head and `held`. That is how a hand seems to grip what it holds. `between`
  // has to follow the body and precede the head, so that both of its ends look joined.
  return [
    wish.behind ?? '',
    leg(-1) + leg(1),
    left[2] < 0 ? arm(-1, left) : '',
    right[2] < 0 ? arm(1, right) : '',
    body,
    wish.between ?? '',
    draw(limb([0, -60, 0], [tip * 0.7, -92, 0], 4), joint, skull),
    laid(posed(at(tip, -104, 0), skull), heartOf(group, 36, tip)),
    ...[-1, 1].map((side) =>
      draw(slab(corners(8, 24), 18), joint, posed(turned(0, 90), at(side * 99, 4, 0), skull)),
    ),
    draw(ball(3.4, 1, 3), shell, posed(sized(100, 70, 66), skull)),
    draw(slab(SCREEN, 10), DARK, posed(at(0, 2, 66), skull)),
    laid(
      posed(at(0, 2, 0), front),
      `<polygon points="${outline}" fill="${mix(NAVY, '#000000', 0.1)}"/>` +
        `<path d="M-57 -28L-20 -40H4L-50 22z" fill="#ffffff" opacity="0.07"/>` +
        face(wish.mood, glow),
    ),
    wish.held ?? '',
    left[2] >= 0 ? arm(-1, left) : '',
    right[2] >= 0 ? arm(1, right) : '',
  ].join('');
}
