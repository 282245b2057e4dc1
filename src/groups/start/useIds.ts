import { useMemo } from 'react';

import type { MemberRow } from '../state/membership';

/** The members' user ids: the same list until they are others, however often they are read anew. */
export function useIds(members: MemberRow[] = []): string[] {
  const text = JSON.stringify(members.map(({ memberId }) => memberId));
  return useMemo(() => JSON.parse(text) as string[], [text]);
}
