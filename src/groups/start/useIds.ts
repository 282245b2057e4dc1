import { useMemo } from 'react';

import type { MemberRow } from '../state/membership';

/**
 * The members' user ids. The array stays the same object until an id changes, even if the members
 * are loaded again. So effects that depend on it don't run again.
 */
export function useIds(members: MemberRow[] = []): string[] {
  const text = JSON.stringify(members.map(({ memberId }) => memberId));
  return useMemo(() => JSON.parse(text) as string[], [text]);
}
