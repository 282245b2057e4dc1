import { useLookups } from '@/friends/parts/useLookups';
import type { MemberRow } from '../state/membership';

/** Looks up the profiles of members, and again after a lost connection. */
export const useProfiles = (members: MemberRow[] = []): void =>
  useLookups(members.map(({ memberId }) => memberId));
