import { getHistory } from '@/core/navigation/globalHistory';
import { android, ios } from '@/core/platform';
import { byCodeUnits } from '@/core/values/compare';

/** What any service may tell about a person. */
export interface Somebody {
  username?: string | null;
  firstName?: string | null;
  lastName?: string | null;
  profileImage?: string | null;
  picture?: string | null;
  profile?: { imageUrl?: string | null } | null;
}

const DAY = 24 * 60 * 60_000;
const KEEPS_PICTURES = ios || android;

/**
 * A phone keeps a picture for good under its address, and a friend's new picture has the old
 * address. So the address gets a suffix that changes each day. A browser needs none: it asks
 * whether the picture has changed.
 */
function askedDaily(address: string): string {
  if (!KEEPS_PICTURES || !/^https?:/.test(address) || /[?&]c=/.test(address)) return address;
  return `${address}${address.includes('?') ? '&' : '?'}c=${Math.floor(Date.now() / DAY)}`;
}

/** The address of a person's picture. The services have it under different names. */
export function pictureOf({ profileImage, picture, profile }: Somebody) {
  const address = profileImage || picture || profile?.imageUrl;
  return address ? askedDaily(address) : profileImage;
}

/** First and last name. Empty unless both are known. */
export const fullName = ({ firstName, lastName }: Somebody): string =>
  firstName && lastName ? `${firstName} ${lastName}` : '';

/** First and last name, as far as they are known. */
export const knownName = ({ firstName, lastName }: Somebody): string =>
  [firstName, lastName].filter(Boolean).join(' ');

/** Whether somebody is a friend. Lists of friends contain requests too. */
export const isFriend = ({ state }: { state?: string | null }): boolean => state === 'FRIENDS';

export const byUsername = (one: Somebody, other: Somebody): number =>
  byCodeUnits(one.username?.toLowerCase() ?? '', other.username?.toLowerCase() ?? '');

export const openProfile = (userId: string): void =>
  void getHistory().navigate?.(`/friend/${encodeURIComponent(userId)}`);
