import {
  cubicBezier,
  type CSSAnimationKeyframes,
  type CSSAnimationProperties,
} from 'react-native-reanimated';

type Curve = CSSAnimationProperties['animationTimingFunction'];

/** Runs once when its view shows, away from JavaScript, and keeps its ends before and after. */
export const once = (
  frames: CSSAnimationKeyframes,
  duration: number,
  delay = 0,
  curve: Curve = 'ease-in-out',
): CSSAnimationProperties => ({
  animationName: frames,
  animationDuration: duration,
  animationDelay: delay,
  animationTimingFunction: curve,
  animationFillMode: 'both',
});

export const fadeIn = (duration: number, delay = 0) =>
  once({ from: { opacity: 0 }, to: { opacity: 1 } }, duration, delay);

/** Grows out of nothing in half a second, along a curve that overshoots. */
export const popIn = (delay: number, curve: [number, number, number, number], scale = 1) =>
  once(
    { from: { transform: [{ scale: 0 }] }, to: { transform: [{ scale }] } },
    500,
    delay,
    cubicBezier(...curve),
  );
