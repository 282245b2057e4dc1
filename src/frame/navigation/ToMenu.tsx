/** Needed only in a browser: on a phone, a screen reader reaches the bar with one touch. */
export const ToMenu = () => null;
