interface Friend {
  userId: string;
  username?: string | null;
  profileImage?: string | null;
  picture?: string | null;
  profile?: { imageUrl?: string | null; color?: string | null } | null;
  color?: string | null;
}

/**
 * A friend record of any service, with its picture and colour in one place.
 * @public For the lists of friends.
 */
export function formatFriend<F extends Friend>(friend: F): F {
  const { profileImage, picture, profile } = friend;
  return {
    ...friend,
    profileImage: profileImage || picture || profile?.imageUrl || profileImage,
    ...(profile?.color ? { color: profile.color } : {}),
  };
}
