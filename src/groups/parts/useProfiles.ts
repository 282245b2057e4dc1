/*
 * Passes each row's `memberId` to `useLookups`; without members, an empty list.
 */
import { useLookups } from '@/friends/parts/useLookups';
import type { MemberRow } from '../state/membership';

export const useProfiles = (members: MemberRow[] = []): void =>
  useLookups(members.map(({ memberId }) => memberId));
