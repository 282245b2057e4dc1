import { currentUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import { useAppSelector } from '@/core/store/useAppSelector';
import { personOf } from '../state/selectors';
import { EditingHeader } from './header/EditingHeader';
import { ProfileHeader } from './header/ProfileHeader';

interface Props {
  /** Without an id, the signed-in viewer. */
  userId?: string;
  /** Shows only the avatar, and the buttons for `save`. Only for the signed-in viewer. */
  editing?: boolean;
  /** Adds a button "Spara" to the editing form, and a way out that doesn't save. */
  save?: () => void;
  /** Whether there is something to save. */
  dirty?: boolean;
  /** Shown in place of the viewer's own style. */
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
  // A new key for each viewer, so that a press for one doesn't count for the next.
  return <ProfileHeader key={user.userId} user={user} me={me} profileStyle={profileStyle} />;
}
