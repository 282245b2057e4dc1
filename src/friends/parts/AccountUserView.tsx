import { currentUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import { useAppSelector } from '@/core/store/useAppSelector';
import { personOf } from '../state/selectors';
import { EditingHeader } from './header/EditingHeader';
import { ProfileHeader } from './header/ProfileHeader';

interface Props {
  /** Without an id, the signed-in viewer. */
  userId?: string;
  /** Shows only the avatar and, with `save`, two buttons. Only for the signed-in viewer. */
  editing?: boolean;
  /** With `editing`, adds a button "Spara", and one that leaves without saving. */
  save?: () => void;
  /** Whether there is something to save. */
  dirty?: boolean;
  /** A style that the viewer tries out, shown in place of the stored one. */
  profileStyle?: UserRecord['profileStyle'] | null;
}

/** The top of a profile. */
export function AccountUserView({ userId, editing, save, dirty = false, profileStyle }: Props) {
  const user = useAppSelector((state) => personOf(state, userId));
  const me = useAppSelector((state) => currentUser(state)?.userId === user?.userId);
  if (!user) return null;
  if (editing && me) {
    return <EditingHeader user={user} profileStyle={profileStyle} save={save} dirty={dirty} />;
  }
  // The header remembers a press, such as one that asks for friendship. The key makes it forget the
  // press when the person changes.
  return <ProfileHeader key={user.userId} user={user} me={me} profileStyle={profileStyle} />;
}
