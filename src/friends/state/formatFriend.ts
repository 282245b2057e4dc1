import { pictureOf, type Somebody } from '@/backend/user/people';

interface Friend extends Somebody {
  profile?: { imageUrl?: string | null; color?: string | null } | null;
  color?: string | null;
}

/** A friend's record from any service, with the picture and the colour always in the same place. */
export function formatFriend<F extends Friend & { userId: string }>(friend: F): F {
  const color = friend.profile?.color;
  return { ...friend, profileImage: pictureOf(friend), ...(color ? { color } : {}) };
}
