/** The viewer group whose colours a survey has, whoever answers it. */
export const PINK = 5;
