/*
 * Assembles a person as one list of triangles. The head is built with hair, hat and glasses, then
 * posed and lowered as a whole, while the body, arms and props are added in their own fixed
 * places. The width of the shoulders is worked out once and handed to torso, clothes and arms,
 * which must fit each other. Hair draws from chance before the cloth does, so a change to the
 * hair's draws also affects the clothes.
 */
import { mix } from '../tools/colour';
import type { Chance } from '../tools/random';
import { arm, neck, torso, type Arm } from './body';
import { dressed, type Clothes } from './clothes';
import { glasses } from './glasses';
import { hair, type Cut } from './hair';
import { hat, isCovered, type Hat } from './hats';
import { head, type Beard } from './head';
import { instrument, microphone, type Instrument } from './instruments';
import { between, moved, placed, posed, type Face, type Vec } from './space';

export interface Look extends Clothes {
  skin: string;
  cut: Cut;
  hair: string;
  eyes: string;
  age: number;
  /** From soft to sharp, 0 to 1. */
  jaw: number;
  beard?: Beard;
  glasses?: 'clear' | 'dark';
  hat?: Hat;
  /**
   * Appears only in a pose that plays.
   */
  instrument?: Instrument;
}

export interface Pose {
  /** How the head is held, in radians. */
  turn?: number;
  nod?: number;
  lean?: number;
  /**
   * Singing into a microphone: how far the mouth is open, and how far the other arm is raised, from
   * 0 to 1.
   */
  sings?: { mouth: number; arm: number };
  plays?: boolean;
}

const NECK: Vec = [0, -0.95, -0.15];
/**
 * The singing hand and the microphone share this point, so they stay together. Neither follows the
 * head when it turns.
 */
const AT_MOUTH: Vec = [0.42, -1.72, 1.45];
const MOUTH: Vec = [0.08, -1.04, 1.14];

/** The right and the left arm, as the viewer sees them. */
function armsOf(shoulders: number, { sings, plays }: Pose): [Arm, Arm] {
  // x counts outwards from the shoulder: with shoulders of 1.5, side -1 and x 0.2 give -1.7.
  const at = (side: number, x: number, y: number, z: number): Vec => [side * (shoulders + x), y, z];
  if (sings) {
    // At 0 the free hand is at height -2.3, at 1 it is up at -0.1.
    const free = {
      elbow: between(at(-1, 0.8, -3.1, 0.2), at(-1, 0.95, -1.9, 0.1), sings.arm),
      hand: between(at(-1, 2, -2.3, 0.7), at(-1, 1.25, -0.1, 0.3), sings.arm),
    };
    return [{ elbow: at(1, 0.05, -3.2, 0.9), hand: AT_MOUTH }, free];
  }
  // The instrument isn't told the width of the shoulders, so the hands have fixed places and only
  // the elbows move with the width.
  if (plays) {
    return [
      { elbow: at(1, 0.35, -3.3, 0.3), hand: [1.35, -2.95, 1.3] },
      { elbow: at(-1, 0.35, -3.3, 0.2), hand: [-0.75, -3.5, 1.45] },
    ];
  }
  const atRest = (side: number) => ({
    elbow: at(side, 0.2, -3.7, -0.1),
    hand: at(side, 0, -5.2, 0.5),
  });
  return [atRest(1), atRest(-1)];
}

function headOf(look: Look, { sings }: Pose, chance: Chance): Face[] {
  const { skin, jaw, hat: kind } = look;
  // Built in full even under a hat, and covered faces are dropped later, so a hat doesn't change
  // the draws from chance.
  const locks = hair(look.cut, look.hair, chance);
  // A scarf is coloured by the hair's colour, so its wearer's brows start from a fixed dark one.
  // The song stays undefined unless the pose sings.
  const features = {
    ...look,
    lips: jaw > 0.5 ? mix(skin, '#A03A3A', 0.3) : mix(skin, '#C2185B', 0.55),
    brows: mix(look.cut === 'scarf' ? '#2A2030' : look.hair, '#3A2320', 0.45),
    beardColour: look.hair,
    song: sings?.mouth,
  };
  return [
    ...head(features),
    ...(kind ? locks.filter((face) => !isCovered(kind, face)) : locks),
    ...(kind ? hat(kind, look.colour, look.second) : []),
    ...(look.glasses ? glasses(look.glasses === 'dark') : []),
  ];
}

/** A whole person made of flat triangles. */
export function figure(look: Look, pose: Pose, chance: Chance): Face[] {
  const { skin, age, jaw } = look;
  // A jaw of 0 gives 1.36 and a jaw of 1 gives 1.6. Under 14 the jaw has no influence.
  const shoulders = age < 14 ? 1.12 : 1.36 + 0.24 * jaw;
  // The pose comes before the shift, because NECK is a point in the head's own coordinates.
  const top = moved(moved(headOf(look, pose, chance), posed(pose, NECK)), placed([0, -0.2, 0]));
  const worn = dressed(look, skin, shoulders, chance);
  const [right, left] = armsOf(shoulders, pose);
  return [
    ...top,
    ...neck(skin),
    ...torso(shoulders, worn.cloth),
    ...worn.details,
    ...arm(shoulders, 1, right, worn, skin),
    ...arm(shoulders, -1, left, worn, skin),
    ...(pose.sings ? microphone(AT_MOUTH, MOUTH) : []),
    ...(pose.plays && look.instrument ? instrument(look.instrument, look.second) : []),
  ];
}
