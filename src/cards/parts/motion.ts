/**
 * What the animation library needs for a spring that is described by friction and tension, as in
 * design tools.
 */
export const spring = (friction: number, tension = 40) => ({
  mass: 1,
  damping: (friction - 8) * 3 + 25,
  stiffness: (tension - 30) * 3.62 + 194,
});
