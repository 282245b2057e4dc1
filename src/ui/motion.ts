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
 * The app's animations on a phone that asks for less motion. There, a single move jumps to its end
 * by itself. This file has the moves without an end, and those that end out of sight.
 */

/** Whether the phone asked for less motion when the app started. */
export const hasLessMotion: boolean = readSetting();

/** Moves an ornament without end. With less motion it goes there once, and stays. */
export const endlessly = (move: number, andBack = false): number =>
  hasLessMotion ? move : withRepeat(move, -1, andBack);

/**
 * Moves a sign that something is under way, also with less motion: if it stood still, the app would
 * seem stuck.
 */
export const busily = (move: number, andBack = false): number =>
  withRepeat(move, -1, andBack, undefined, ReduceMotion.Never);

interface Showing {
  after?: number;
  fadeIn: number;
  stay: number;
  fadeOut: number;
}

/** The opacity of what shows for a while. Nothing moves, so it is the same with less motion. */
export const forAWhile = ({ after = 0, fadeIn, stay, fadeOut }: Showing): number =>
  withSequence(
    ReduceMotion.Never,
    withDelay(after, withTiming(1, { duration: fadeIn })),
    withDelay(stay, withTiming(0, { duration: fadeOut })),
  );

/** The keyframes of an ornament. With less motion it stays where it begins. */
export const drifting = (frames: CSSAnimationProperties): CSSAnimationProperties => ({
  ...frames,
  animationPlayState: hasLessMotion ? 'paused' : 'running',
});
