import { useLookups } from '@/friends/parts/useLookups';
import type { MemberRow } from '../state/membership';

/** Looks members up, each once while the view is shown. */
export const useProfiles = (members: MemberRow[] = []): void =>
  useLookups(members.map(({ memberId }) => memberId));
