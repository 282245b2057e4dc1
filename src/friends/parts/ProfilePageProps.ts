import type { UserRecord } from '@/backend/user/userRecord';
import type { ProfileColors } from '@/ui/colorStyles';
import type { Person } from '../state/selectors';

/**
 * The props of the page behind each tab of a profile. A page is mounted only while its tab is open.
 */
export interface ProfilePageProps {
  colors: ProfileColors;
  /** Whose profile it is. */
  user: Person;
  userId: string;
  me: boolean;
  currentUser: UserRecord;
}
