/** "unknown" if the phone lies flat, or is held between portrait and landscape. */
export type Orientation = 'portrait' | 'landscape' | 'unknown';
