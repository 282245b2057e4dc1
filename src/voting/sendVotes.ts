import { currentUser } from '@/backend/currentUser';
import { submitVotes } from '@/backend/requests';
import type { UserRecord } from '@/backend/userRecord';
import type { Thunk } from '@/core/actions';
import type { VoteRecord } from './slice';
import { sendVotesSuccess } from './voteActions';

const PROVES_A_PERSON = ['google', 'apple', 'phone'];

/** Failures after which the same votes would only be refused again. */
const FINAL = ['UDID_MISMATCH', 'NOT_VERIFIED', 'VOTING_CLOSED'];

const verifiedAccount = ({ accounts = [] }: UserRecord): string | null =>
  accounts.filter(({ type, verified }) => verified && PROVES_A_PERSON.includes(type)).at(-1)
    ?.value ?? null;

/** Posts the pipe of a user; resolves with whether the service is done with these votes. */
async function post(user: UserRecord, votes: VoteRecord[], udid: unknown): Promise<boolean> {
  try {
    await submitVotes({ userId: user.userId, udid, votes, verified: verifiedAccount(user) });
    return true;
  } catch (failure: any) {
    return FINAL.includes(String(failure?.type).toUpperCase());
  }
}

const sending = new Set<string>();

/** Sends what waits in the user's pipe, one call at a time; whatever fails for the moment stays. */
export const sendVotes = (): Thunk => async (dispatch, getState) => {
  const user = currentUser(getState());
  if (!user || sending.has(user.userId)) return;
  const waiting = () => getState().votes.votePipe[user.userId] ?? [];
  sending.add(user.userId);
  for (let votes = waiting(); votes.length; votes = waiting()) {
    if (!(await post(user, votes, getState().app.deviceID))) break;
    dispatch(sendVotesSuccess(user.userId, votes));
  }
  sending.delete(user.userId);
};
