import { build } from '@/core/settings/build';
import { arenaCodes } from '@/rewards/state/arenaCodes';
import type { TrophyRules } from '@/rewards/state/trophiesSlice';

const SHORTEST_LINK = 41;

/** The code in a link of the arenas or of the event's partner. null for any other link. */
export function codeIn(address: string): string | null {
  const [place, ...query] = address.split('#')[0].split('?');
  const isOurs = [build.arenaAddress, build.partnerAddress].some(
    (ours) => ours.toLowerCase() === place.toLowerCase(),
  );
  if (!isOurs || address.length < SHORTEST_LINK) return null;
  return new URLSearchParams(query.join('?')).get('id');
}

/** All codes of this season, in the arenas and elsewhere. */
export function knownCodes(rules: TrophyRules, seasonId: number | undefined): unknown[] {
  return [...(rules.qr_unlocks ?? []).map(({ code }) => code), ...arenaCodes(rules, seasonId)];
}
