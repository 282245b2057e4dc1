import { pictureOf, type Somebody } from '@/backend/user/people';

interface Friend extends Somebody {
  profile?: { imageUrl?: string | null; color?: string | null } | null;
  color?: string | null;
}

/** A friend record of any service, with its picture and colour in one place. */
export function formatFriend<F extends Friend & { userId: string }>(friend: F): F {
  const color = friend.profile?.color;
  return { ...friend, profileImage: pictureOf(friend), ...(color ? { color } : {}) };
}
