/**
 * Strength of a vibration: medium for `impact`, the default, or light.
 */
export type Impact = 'impact' | 'impactLight';
