import type { ComponentType } from 'react';

import { currentUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import { useAppSelector } from '@/core/store/useAppSelector';
import { juryColors } from '../colorStyles';

export interface UserProps {
  user: UserRecord | null;
  theme: ReturnType<typeof juryColors>;
}

/**
 * Gives a component two props: `user`, the signed-in user, and `theme`, the colours of their viewer
 * group. If the parent passes props with these names, they are ignored.
 * @public For screens that take the user as a prop.
 */
export function withUser<Props extends object>(Component: ComponentType<Props & UserProps>) {
  return function ComponentWithUser(props: Omit<Props, keyof UserProps>) {
    const user = useAppSelector(currentUser);
    return <Component {...(props as Props)} user={user} theme={juryColors(user?.jury ?? 0)} />;
  };
}
