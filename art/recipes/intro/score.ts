/** The intro's beat: the heart opens on the first eight and beats on the others. */
export const BEAT = 0.6;
export const OPEN_BEATS = 8;
export const SECONDS = 12;
