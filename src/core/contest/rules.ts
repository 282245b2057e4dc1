/*
 * What the app and its services must agree on, mostly numbers. The local backend uses this file
 * too, but none of the app's other code. So the file imports nothing.
 */

/** Hearts that a viewer can give an entry in each round. */
export const MOST_HEARTS = 5;

/** For so many milliseconds after a voting has closed, the service still takes its hearts. */
export const LATE_HEARTS_TIME = 60_000;

/** The youngest age of each viewer group, from group 1 on. Nobody younger may take part. */
export const YOUNGEST_IN_GROUP = [3, 10, 16, 30, 45, 60, 75];
export const VIEWER_GROUPS = YOUNGEST_IN_GROUP.map((_, index) => index + 1);

/** Somebody of this age or younger needs a guardian. */
export const OLDEST_CHILD = 13;

/** How many copies without a serial number a gold card costs. */
export const GOLD_PRICE = 100;

/** Fetching an album's cards on so many days in a row brings a bonus card. */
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
