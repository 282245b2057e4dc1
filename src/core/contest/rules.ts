/*
 * What the app and its services must agree on, mostly numbers. Of all the app's code, the local
 * backend uses only this file. So this file must import no other.
 */

/** Hearts that a viewer can give an entry in each round. */
export const MOST_HEARTS = 5;

/** How long the service still takes the hearts of a voting that has closed, in milliseconds. */
export const LATE_HEARTS_TIME = 60_000;

/**
 * The lowest age of each viewer group, from group 1 on. Whoever is too young for group 1 can't sign
 * up.
 */
export const YOUNGEST_IN_GROUP = [3, 10, 16, 30, 45, 60, 75];
export const VIEWER_GROUPS = YOUNGEST_IN_GROUP.map((_, index) => index + 1);

/** Somebody of this age or younger needs a guardian. */
export const OLDEST_CHILD = 13;

/**
 * How many copies of a card somebody exchanges for a gold card, which is a copy with a serial
 * number. The exchanged copies have none.
 */
export const GOLD_PRICE = 100;

/** Whoever fetches an album's cards seven days in a row gets a bonus card on the last one. */
export const BONUS_DAY = 7;

export const QUESTIONS_A_ROUND = 3;

/** Milliseconds for one question of the quiz. */
export const ANSWER_TIME = 10_000;

/** Milliseconds for a move in the quiz. After that the game is over. */
export const MOVE_TIME = 24 * 60 * 60_000;

/** How many open quiz games somebody can have. */
export const MOST_GAMES = 5;

/** The characters of usernames, for a character class in a regular expression that ignores case. */
export const USERNAME_LETTERS = String.raw`a-zåäö\d`;
