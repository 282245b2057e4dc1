const MOST = 500;

/** Adds to a list that is there to be read by tests; on a long evening the oldest entries go. */
export function keepRecent<T>(list: T[], entry: T) {
  list.push(entry);
  if (list.length > MOST) list.shift();
}
