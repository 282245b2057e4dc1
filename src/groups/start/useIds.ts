import { useMemo } from 'react';

import type { MemberRow } from '../state/membership';

/** The members' user ids. The same list until they change, however often they are loaded. */
export function useIds(members: MemberRow[] = []): string[] {
  const text = JSON.stringify(members.map(({ memberId }) => memberId));
  return useMemo(() => JSON.parse(text) as string[], [text]);
}
