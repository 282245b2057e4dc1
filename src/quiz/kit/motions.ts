import {
  cubicBezier,
  type CSSAnimationKeyframes,
  type CSSAnimationProperties,
} from 'react-native-reanimated';

type Curve = CSSAnimationProperties['animationTimingFunction'];

/**
 * An animation that runs once when its view appears. During `delay`, the first frame shows. At the
 * end, the last one stays.
 */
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

/**
 * Grows from nothing in half a second. `curve` lets the view grow a little too large, then shrink.
 */
export const popIn = (delay: number, curve: [number, number, number, number], scale = 1) =>
  once(
    { from: { transform: [{ scale: 0 }] }, to: { transform: [{ scale }] } },
    500,
    delay,
    cubicBezier(...curve),
  );
