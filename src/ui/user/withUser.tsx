import type { ComponentType } from 'react';

import { currentUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import { useAppSelector } from '@/core/store/useAppSelector';
import { juryColors } from '../colorStyles';

export interface UserProps {
  user: UserRecord | null;
  /** Colours of the user's viewer group. */
  theme: ReturnType<typeof juryColors>;
}

/**
 * Hands a component the signed-in user; what the caller gives under these names doesn't count.
 * @public For screens that take the user as a prop.
 */
export function withUser<Props extends object>(Component: ComponentType<Props & UserProps>) {
  return function ComponentWithUser(props: Omit<Props, keyof UserProps>) {
    const user = useAppSelector(currentUser);
    return <Component {...(props as Props)} user={user} theme={juryColors(user?.jury ?? 0)} />;
  };
}
