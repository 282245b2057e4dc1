/** The length of a beat. The heart opens during the first eight beats, and beats on the others. */
export const BEAT = 0.6;
export const OPEN_BEATS = 8;
export const SECONDS = 12;
