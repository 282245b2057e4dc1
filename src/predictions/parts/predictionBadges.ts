import { textsOf, useTexts } from '@/core/texts/texts';

const level = (key: string, name: string, bg: number) => ({ key, name, bg });

const supernova = level(
  'rank_supernova',
  'Supernova',
  require('@/assets/img/predBadges/bgs/rank1.png'),
);
const diamond = level(
  'rank_diamond',
  'Diamant',
  require('@/assets/img/predBadges/bgs/rank2-4.png'),
);
const gold = level('rank_gold', 'Guld', require('@/assets/img/predBadges/bgs/rank5-7.png'));
const silver = level('rank_silver', 'Silver', require('@/assets/img/predBadges/bgs/rank8-10.png'));
const bronze = level('rank_bronze', 'Brons', require('@/assets/img/predBadges/bgs/rank11-13.png'));

const step = (of: typeof supernova, val: number, icon: number) => ({
  ...of,
  icon,
  /** The step within the level, 1 for the highest, or -1 if the level has only one. */
  val,
  title: val < 0 ? of.name : `${of.name} ${val}`,
});

/** The badges, from 1 for the best to 13. */
const predictionBadges: Record<number, ReturnType<typeof step>> = {
  1: step(supernova, -1, require('@/assets/img/predBadges/badge1.png')),
  2: step(diamond, 1, require('@/assets/img/predBadges/badge2.png')),
  3: step(diamond, 2, require('@/assets/img/predBadges/badge3.png')),
  4: step(diamond, 3, require('@/assets/img/predBadges/badge4.png')),
  5: step(gold, 1, require('@/assets/img/predBadges/badge5.png')),
  6: step(gold, 2, require('@/assets/img/predBadges/badge6.png')),
  7: step(gold, 3, require('@/assets/img/predBadges/badge7.png')),
  8: step(silver, 1, require('@/assets/img/predBadges/badge8.png')),
  9: step(silver, 2, require('@/assets/img/predBadges/badge9.png')),
  10: step(silver, 3, require('@/assets/img/predBadges/badge10.png')),
  11: step(bronze, 1, require('@/assets/img/predBadges/badge11.png')),
  12: step(bronze, 2, require('@/assets/img/predBadges/badge12.png')),
  13: step(bronze, 3, require('@/assets/img/predBadges/badge13.png')),
};

/** Viewers without a badge get the lowest one. */
export const badgeOf = (badge?: number | null) =>
  predictionBadges[badge ?? 0] ?? predictionBadges[13];

/** For example "Diamant". */
export function levelName(badge?: number | null): string {
  const { key, name } = badgeOf(badge);
  return textsOf('prediction.global')(key, name);
}

/** For example "Diamant 2". */
export function badgeTitle(badge?: number | null): string {
  const { val } = badgeOf(badge);
  return val < 0 ? levelName(badge) : `${levelName(badge)} ${val}`;
}

/**
 * The levels, the best first. `badges` has the numbers of a level's badges, the worst first: 1 is
 * the best badge of all. `share` says which viewers reach the level.
 */
export function useLevels() {
  const t = useTexts('prediction.start_info');
  return [
    { badges: [1], share: t('topp1000', '- Topp 1000') },
    { badges: [4, 3, 2], share: t('better75', '- Bättre än 75%') },
    { badges: [7, 6, 5], share: t('better50', '- Bättre än 50%') },
    { badges: [10, 9, 8], share: t('better25', '- Bättre än 25%') },
    { badges: [13, 12, 11], share: t('under25', '- Lägsta 25%') },
  ];
}
