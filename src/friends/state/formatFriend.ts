interface Friend {
  profileImage?: string | null;
  picture?: string | null;
  profile?: { imageUrl?: string | null; color?: string | null } | null;
  color?: string | null;
}

/** The address of somebody's picture, wherever their record has it. */
export const pictureOf = ({ profileImage, picture, profile }: Friend) =>
  profileImage || picture || profile?.imageUrl || profileImage;

/** A friend record of any service, with its picture and colour in one place. */
export function formatFriend<F extends Friend & { userId: string }>(friend: F): F {
  const color = friend.profile?.color;
  return { ...friend, profileImage: pictureOf(friend), ...(color ? { color } : {}) };
}
