import { useLookups } from '@/friends/parts/useLookups';
import type { MemberRow } from '../state/membership';

/** Looks up the profiles of members, once each while the view is mounted. */
export const useProfiles = (members: MemberRow[] = []): void =>
  useLookups(members.map(({ memberId }) => memberId));
