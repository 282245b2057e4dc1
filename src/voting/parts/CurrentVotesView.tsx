/*
 * Joins the viewer's votes and jury from the store with the look that the parent has chosen, and
 * leaves the drawing to VotesView.
 */
import { memo } from 'react';
import { shallowEqual } from 'react-redux';

import { currentUser } from '@/backend/user/currentUser';
import { useAppSelector } from '@/core/store/useAppSelector';
import { userVotesForEntry } from '../state/selectors';
import { VotesView, type VotesLook } from './VotesView';

/** The viewer's own hearts for an entry. Hearts for other entries don't redraw it. */
export const CurrentVotesView = memo(function CurrentVotesView({
  entryId,
  direction = 'vertical',
  ...look
}: VotesLook & { entryId: number }) {
  // shallowEqual compares the votes field by field, so a new object with the same counts causes no
  // redraw.
  const votes = useAppSelector(
    (state) => userVotesForEntry(state.user.currentUserId, state.votes.users, entryId),
    shallowEqual,
  );
  const jury = useAppSelector((state) => currentUser(state)?.jury);
  return <VotesView {...look} votes={votes} user={{ jury }} direction={direction} />;
});
