/** "unknown" is a phone that lies flat. */
export type Orientation = 'portrait' | 'landscape' | 'unknown';
