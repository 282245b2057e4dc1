/**
 * Gives the viewer groups 0 to 7 their glow pictures, as the numbers that `require` returns for
 * images in React Native. Groups 0 and 1 share one entry.
 */
const grass = { glow: require('../../assets/img/heart_glow/1_glow.png') };

/** Light behind the heart, by viewer group. */
export const heartGlows: Record<number, { glow: number }> = {
  0: grass,
  1: grass,
  2: { glow: require('../../assets/img/heart_glow/2_glow.png') },
  3: { glow: require('../../assets/img/heart_glow/3_glow.png') },
  4: { glow: require('../../assets/img/heart_glow/4_glow.png') },
  5: { glow: require('../../assets/img/heart_glow/5_glow.png') },
  6: { glow: require('../../assets/img/heart_glow/6_glow.png') },
  7: { glow: require('../../assets/img/heart_glow/7_glow.png') },
};
