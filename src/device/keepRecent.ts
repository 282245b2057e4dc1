const MOST = 500;

/**
 * Adds to a list that tests read. The oldest entries are removed, so that it can't grow all
 * evening.
 */
export function keepRecent<T>(list: T[], entry: T) {
  list.push(entry);
  if (list.length > MOST) list.shift();
}
