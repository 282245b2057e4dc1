/**
 * Turns ids into paths, encoded so that a slash can't split one.
 */
const under = (screen: string) => (id: string) => `/quiz/${screen}/${encodeURIComponent(id)}`;

export const roundPath = under('game');
/**
 * An empty id gives the bare prefix `/quiz/game/`.
 */
export const isRoundPath = (path: string): boolean => path.startsWith(roundPath(''));
export const resultPath = under('result');
export const challengePath = under('initfriend');
