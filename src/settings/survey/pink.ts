/** The viewer group whose colours every survey has. */
export const PINK = 5;
