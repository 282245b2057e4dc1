import { requestFriendsVotes, requestGroupVotes } from '@/backend/http/requests';
import { forViewer } from '@/backend/user/forViewer';
import { isFriend } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import { setTimer } from '@/core/life/lifeActions';
import * as v from '@/core/shapes';
import { addGroupVotes, removeFriendsVotes, saveFriendsVotes, receivedVote } from './voteActions';

/** The friends who may have given hearts: those with a viewer group (`jury`). */
export const friendsToAsk = (friends: UserRecord['friends']): string[] =>
  Object.values(friends ?? {})
    .filter((one) => isFriend(one) && Number(one.jury) > 0)
    .map(({ userId }) => userId);

/**
 * Fetches which friends gave an entry hearts, at most once a minute even if it fails. Resolves with
 * whether there is an answer.
 */
export const getFriendsVote = (entry: number) =>
  forViewer(async (dispatch, getState, user) => {
    const { life, app } = getState();
    if (Date.now() < (life.timers.friendVotes[entry] ?? 0)) return false;
    const userIds = friendsToAsk(user.friends);
    // On a new device the friends may load later. Start no timer yet, or their votes would come a
    // minute late.
    if (!userIds.length) return false;
    dispatch(setTimer({ timer: 'friendVotes', id: entry }));
    try {
      const votes =
        (await requestFriendsVotes(
          {
            userId: user.userId,
            udid: app.deviceID,
            entry,
            userIds,
          },
          v.nullable(v.tableOf(v.listOf(receivedVote))),
        )) ?? {};
      const silent = userIds.filter((userId) => !(userId in votes));
      dispatch(removeFriendsVotes(entry, silent));
      dispatch(saveFriendsVotes(entry, votes));
      return true;
    } catch {
      return false;
    }
  });

/** Reads the votes of a group's members in all competitions up to `cid`. Rejects if that fails. */
export const getGroupVotes = (cid: number, groupId: string, userIds: (string | null)[]) =>
  forViewer(async (dispatch) => {
    const shape = v.nullable(v.tableOf(v.tableOf(v.object({ type: v.maybe(v.string()) }))));
    return dispatch(
      addGroupVotes((await requestGroupVotes({ cid, groupId, userIds }, shape)) ?? {}),
    );
  });
