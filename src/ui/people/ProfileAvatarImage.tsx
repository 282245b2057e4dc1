import { useState } from 'react';

import { pictureOf, type Somebody } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import { AvatarImage, type AvatarImageProps } from './AvatarImage';

/** A user's record in the app, or a person as a service describes them. */
type Person = Partial<UserRecord> & Somebody;

interface Props extends Pick<
  AvatarImageProps,
  'jury' | 'hideBorder' | 'drawsOnce' | 'style' | 'containerStyle'
> {
  user: Person;
}

function Portrait({ user, jury, ...look }: Props) {
  // The picture's address gets a new suffix at each login. Keep the first address: with another
  // one, the same picture would be loaded again.
  const [source] = useState(() => pictureOf(user));
  return <AvatarImage {...look} source={source} jury={user.jury || jury} />;
}

export function ProfileAvatarImage(props: Props) {
  const [picture] = (pictureOf(props.user) ?? '').split('?c=');
  return <Portrait key={`${props.user.userId} ${picture}`} {...props} />;
}
