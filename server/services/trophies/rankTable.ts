export const RANKS = Array.from({ length: 20 }, (_, index) => index + 1);

export const rankTrophy = (rank: number) => 100 + rank;

/**
 * The score at which a rank begins. The way to each rank is ten points longer than the way to the
 * rank before it.
 */
const firstScore = (rank: number) => 5 * rank * (rank - 1) + 30 * (rank - 1);

export const rankAt = (score: number) => RANKS.findLast((rank) => firstScore(rank) <= score) ?? 1;

const theme = (id: number) => ({ t: 'theme', id: String(id) });
const hat = (id: number) => ({ t: 'avatar', id });

const gifts: Record<number, { t: string; id?: number | string }[]> = {
  2: [theme(4)],
  3: [hat(502)],
  4: [theme(2), hat(503)],
  5: [theme(3), hat(504)],
  6: [{ t: 'quiz' }],
  7: [{ t: 'confetti' }],
  9: [theme(5)],
};

/** The ids of the things for an avatar that a viewer gets with this rank and all lower ones. */
export const itemsUpTo = (rank: number) =>
  RANKS.slice(0, rank).flatMap((r) =>
    (gifts[r] ?? []).filter(({ t }) => t === 'avatar').map(({ id }) => Number(id)),
  );

export const rankData = () => ({
  version: 2,
  ranks: [[0, 0], ...RANKS.map((rank) => [firstScore(rank), firstScore(rank + 1) - 1])],
  rewards: RANKS.map((r) => ({ r, trophy: rankTrophy(r), rewards: gifts[r] ?? [] })),
});
