import { currentUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import { useAppSelector } from '@/core/store/useAppSelector';
import { personOf } from '../state/selectors';
import { EditingHeader } from './header/EditingHeader';
import { ProfileHeader } from './header/ProfileHeader';

interface Props {
  /** The signed-in viewer when there is none. */
  userId?: string;
  /** Keeps only the avatar and the ways out; for the signed-in viewer alone. */
  editing?: boolean;
  /** Gives the editing form "Spara", and a way out that doesn't save. */
  save?: () => void;
  /** There is something to save. */
  dirty?: boolean;
  /** Shown in place of the viewer's own. */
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
  // What was pressed for one viewer must not pass to the next.
  return <ProfileHeader key={user.userId} user={user} me={me} profileStyle={profileStyle} />;
}
