import { integer } from '@/core/values/numbers';
import type { QrUnlock } from '../state/trophiesSlice';
import { bySortOrder, type Trophy, type TrophyCategory } from '../state/trophyTree';

/** Whether the viewer sees a trophy. One that is won by a check-in may be secret. */
function isShown({ code, unlocked }: Trophy, checkIns: QrUnlock[]): boolean {
  const checkIn = checkIns.find(({ trophy }) => integer(trophy) === code);
  const secret = checkIn ? integer(checkIn.secret) : 0;
  return secret === 0 || (secret === 1 && !!unlocked);
}

/** The trophies that can be won now, and those that were won in each earlier season. */
export function trophyShelves(categories: TrophyCategory[] = [], checkIns: QrUnlock[] = []) {
  const visible = categories
    .filter(({ hidden }) => !hidden)
    .map(({ name, slug, trophies }) => ({
      name,
      slug,
      trophies: trophies.filter((trophy) => isShown(trophy, checkIns)).sort(bySortOrder),
    }));
  const lasting = visible.find(({ slug }) => slug === 'sticky');
  const [season, ...earlier] = visible.filter(({ slug }) => slug !== 'sticky');
  return {
    current: [...(season?.trophies ?? []), ...(lasting?.trophies ?? [])],
    earlier: earlier
      .filter(({ trophies }) => trophies.length)
      .map(({ name, trophies }) => ({ name, trophies: trophies.filter((one) => one.unlocked) })),
  };
}
