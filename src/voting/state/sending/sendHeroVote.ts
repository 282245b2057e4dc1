/*
 * Sends hero votes for one entry and turns whatever comes back into a yes or no. Only a yes is
 * registered in the store. A failed call doesn't reject: its code decides whether the pot is set
 * to 0 and whether the viewer is told, and the result is `false`.
 */
import { errorCheck } from '@/backend/errorCheck';
import { submitHeroVotes } from '@/backend/http/requests';
import { currentUser } from '@/backend/user/currentUser';
import { getHistory } from '@/core/navigation/globalHistory';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { failureCode } from '@/core/values/failures';
import { registerHeroVote, updateUserHero } from '../voteActions';
import { verifiedAccount } from './verifiedAccount';
import { tellNotVerified } from './votePrompts';

const heroAnswer = v.maybe(v.object({ status: v.maybe(v.string()), hero: v.maybe(v.unknown()) }));

const SHOWN = ['UDID_MISMATCH', 'TOO_MANY_REQUESTS'];

/**
 * Gives an entry hero votes, of which a viewer has a limited number in each competition. Resolves
 * with whether the service took them.
 * @public No screen sells or gives hero votes today.
 */
export const sendHeroVote =
  (entry: number, cid: number, type: string, amount = 0): Thunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const user = currentUser(getState());
    if (!user) return false;
    const { userId } = user;
    // Read before the call, so that the prompts depend on where the viewer gave the votes, and not
    // on where they are when the answer comes.
    const path = getHistory().location?.pathname ?? '';
    try {
      const answer = await submitHeroVotes(
        {
          userId,
          udid: getState().app.deviceID,
          vote: [{ entry, vote: amount, type: 'h' }],
          verified: verifiedAccount(user, 'facebook'),
        },
        heroAnswer,
      );
      // A success without `hero` counts as a no, and nothing is registered.
      if (answer?.status !== 'success' || !answer.hero) return false;
      dispatch(registerHeroVote(entry, userId, cid, type, amount));
      return true;
    } catch (failure) {
      const code = failureCode(failure).toUpperCase();
      const isPotEmpty = code === 'INSUFFICIENT_POT';
      if (isPotEmpty) dispatch(updateUserHero(userId, cid, 0));
      // An empty pot is told only on a voting page, but the codes in `SHOWN` are told everywhere.
      if (SHOWN.includes(code) || (isPotEmpty && path.includes('/vote'))) {
        void dispatch(errorCheck([code, 'votesActions', 'sendHeroVote']));
      }
      const isSigningIn = path.includes('/login') || path.includes('/intro');
      if (code === 'NOT_VERIFIED' && !isSigningIn) dispatch(tellNotVerified('/faq/6'));
      return false;
    }
  };
