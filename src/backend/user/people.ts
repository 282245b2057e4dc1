import { getHistory } from '@/core/navigation/globalHistory';
import { byCodeUnits } from '@/core/values/compare';

/** What any service may tell of somebody. */
export interface Somebody {
  username?: string | null;
  firstName?: string | null;
  lastName?: string | null;
  profileImage?: string | null;
  picture?: string | null;
  profile?: { imageUrl?: string | null } | null;
}

/** The address of somebody's picture, wherever their record has it. */
export const pictureOf = ({ profileImage, picture, profile }: Somebody) =>
  profileImage || picture || profile?.imageUrl || profileImage;

/** First and last name; empty unless both are known. */
export const fullName = ({ firstName, lastName }: Somebody): string =>
  firstName && lastName ? `${firstName} ${lastName}` : '';

/** As much of the full name as is known. */
export const knownName = ({ firstName, lastName }: Somebody): string =>
  [firstName, lastName].filter(Boolean).join(' ');

/** A list of friends holds requests too: this one was accepted. */
export const isFriend = ({ state }: { state?: string | null }): boolean => state === 'FRIENDS';

/** Whatever the case of the letters. */
export const byUsername = (one: Somebody, other: Somebody): number =>
  byCodeUnits(one.username?.toLowerCase() ?? '', other.username?.toLowerCase() ?? '');

export const openProfile = (userId: string): void =>
  void getHistory().navigate?.(`/friend/${encodeURIComponent(userId)}`);
