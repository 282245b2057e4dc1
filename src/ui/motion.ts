import {
  ReduceMotion,
  useReducedMotion as readSetting,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
  type CSSAnimationProperties,
} from 'react-native-reanimated';

/*
 * On a phone that asks for less motion, most animations jump to their end by themselves. This file
 * has those for which that would be wrong: they have no end, or nothing can be seen at their end.
 */

/** Whether the phone asked for less motion when the app started. */
export const hasLessMotion: boolean = readSetting();

/**
 * Moves an ornament without end. If the phone asks for less motion, the ornament stands still, at
 * the end of `move`.
 */
export const endlessly = (move: number, andBack = false): number =>
  hasLessMotion ? move : withRepeat(move, -1, andBack);

/**
 * Moves a sign that something is under way, even if the phone asks for less motion: if the sign
 * stood still, the app would seem stuck.
 */
export const busily = (move: number, andBack = false): number =>
  withRepeat(move, -1, andBack, undefined, ReduceMotion.Never);

interface Showing {
  after?: number;
  fadeIn: number;
  stay: number;
  fadeOut: number;
}

/**
 * The opacity of something that appears, stays for a while and disappears. It fades even if the
 * phone asks for less motion, because nothing moves.
 */
export const forAWhile = ({ after = 0, fadeIn, stay, fadeOut }: Showing): number =>
  withSequence(
    ReduceMotion.Never,
    withDelay(after, withTiming(1, { duration: fadeIn })),
    withDelay(stay, withTiming(0, { duration: fadeOut })),
  );

/** The keyframes of an ornament. If the phone asks for less motion, the ornament stands still. */
export const drifting = (frames: CSSAnimationProperties): CSSAnimationProperties => ({
  ...frames,
  animationPlayState: hasLessMotion ? 'paused' : 'running',
});
