import { useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { makeMatchGroupMembers, type MatchedGroup } from '../state/matchGroupMembers';

/** The viewer's membership of a group, with the members' names and pictures. */
export function useGroup(groupId?: string): MatchedGroup | undefined {
  const [match] = useState(makeMatchGroupMembers);
  return useAppSelector((state) => match(state, groupId));
}
