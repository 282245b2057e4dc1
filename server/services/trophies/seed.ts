import type { SeasonSeed } from '../../contest/seasonFiles';
import { seasons } from '../../seed';

export const trophyFiles = () => ({
  rankdata: { version: 1, ranks: rankScores(), rewards: rankRewards() },
  metadata: { translation: { v: 1, ...trophyRules() } },
});

const RANKS = 20;

/** First and last score of each rank; every rank takes ten points more than the one before. */
function rankScores() {
  const first = (rank: number) => 5 * rank * (rank - 1) + 30 * (rank - 1);
  return Array.from({ length: RANKS + 1 }, (_, rank) =>
    rank === 0 ? [0, 0] : [first(rank), first(rank + 1) - 1],
  );
}

const rankRewards = () =>
  Array.from({ length: RANKS }, (_, index) => ({ r: index + 1, trophy: 101 + index, rewards: [] }));

/** Codes that hang in the arenas, and what a visit is worth. */
function trophyRules() {
  const arenaCodes = (season: SeasonSeed) =>
    season.competitions.map((_, index) => [`${index + 1}_QR`, `ARENA-${index + 1}`]);
  return {
    sticky_trophies: { sticky: {} },
    seasonal_trophies: Object.fromEntries(
      seasons.map((season) => [
        season.id,
        { ...Object.fromEntries(arenaCodes(season)), arena_checkin: 28 },
      ]),
    ),
    qr_unlocks: [{ code: 'KIOSK-1', trophy: 40, secret: 1 }],
  };
}
