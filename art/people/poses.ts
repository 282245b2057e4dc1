import { pick, type Chance } from '../tools/random';
import type { Look, Pose } from './figure';
import type { Vec } from './space';

/** Whoever doesn't sing looks towards the middle. */
export function poseOf(look: Look, place: Vec, isSinging: boolean, chance: Chance): Pose {
  if (isSinging) {
    return { turn: 0.08, nod: -0.06, sings: { mouth: 1, arm: pick([1, 1, 0], chance) } };
  }
  const side = Math.sign(place[0]) || pick([1, -1], chance);
  return {
    turn: -side * (0.16 + 0.2 * chance()),
    lean: (chance() - 0.5) * 0.14,
    plays: Boolean(look.instrument),
  };
}

/** The same pose at a moment of a song with 120 beats a minute. It repeats every four seconds. */
export function dancing({ turn = 0, nod = 0, lean = 0, ...pose }: Pose, time: number): Pose {
  const wave = Math.sin((time * Math.PI) / 2);
  const beat = Math.cos(time * 4 * Math.PI);
  const syllable = Math.abs(Math.sin(time * 3 * Math.PI) * Math.cos(time * Math.PI));
  return {
    ...pose,
    turn: turn + 0.14 * wave,
    nod: nod + 0.035 * beat,
    lean: lean + 0.06 * wave,
    sings: pose.sings && { mouth: 0.15 + 0.85 * syllable, arm: 0.5 - 0.5 * wave },
  };
}

/** How high everybody jumps, from 0 to 1, twice a second. In a still picture nobody jumps. */
export const bounceAt = (time = 0, late = 0) =>
  time && Math.abs(Math.sin((time * 2 + late) * Math.PI));
