/**
 * "unknown" if the phone lies flat or is held between portrait and landscape, or if the app has no
 * window yet.
 */
export type Orientation = 'portrait' | 'landscape' | 'unknown';
