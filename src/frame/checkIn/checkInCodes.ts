import { build } from '@/core/settings/build';
import { arenaCodes } from '@/rewards/state/arenaCodes';
import type { TrophyRules } from '@/rewards/state/trophiesSlice';

const SHORTEST_LINK = 41;

/** The code in a link that viewers scan in an arena or at a partner's. null for any other link. */
export function codeIn(address: string): string | null {
  const [place, ...query] = address.split('#')[0].split('?');
  const isOurs = [build.arenaAddress, build.partnerAddress].some(
    (ours) => ours.toLowerCase() === place.toLowerCase(),
  );
  if (!isOurs || address.length < SHORTEST_LINK) return null;
  return new URLSearchParams(query.join('?')).get('id');
}

/** All codes that viewers can scan now: those in this season's arenas, and those elsewhere. */
export function knownCodes(rules: TrophyRules, seasonId: number | undefined): unknown[] {
  return [...(rules.qr_unlocks ?? []).map(({ code }) => code), ...arenaCodes(rules, seasonId)];
}
