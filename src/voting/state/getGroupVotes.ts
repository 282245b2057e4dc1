import { requestGroupVotes } from '@/backend/http/requests';
import type { Thunk } from '@/core/store/actions';
import { addGroupVotes } from './voteActions';

/**
 * Reads what the members of a group have voted for in a competition. Rejects when that fails.
 * @public For the groups.
 */
export const getGroupVotes =
  (
    cid: number,
    groupId: string,
    userIds: (string | null)[],
  ): Thunk<Promise<ReturnType<typeof addGroupVotes>>> =>
  async (dispatch) =>
    dispatch(addGroupVotes(await requestGroupVotes({ cid, groupId, userIds })));
