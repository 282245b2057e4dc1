import { authContext } from '@/backend/graphql/authContext';
import { sendOperation } from '@/backend/graphql/sendOperation';
import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import type { UserRecord } from '@/backend/user/userRecord';
import { createTries } from '@/core/life/tries';
import { globalStore } from '@/core/store/globalStore';
import { meaningOf } from '@/core/values/failures';
import { succeeds } from '@/core/values/succeeds';
import { CREATE_USER_POST, GET_USER_FEED } from './feedDocuments';
import { userFeed } from './posts';

const MOST_TRIES = 5;
/** A single refusal may be a passing fault that the app doesn't recognise. */
const MOST_REFUSALS = 2;

/**
 * Tells the user's friends what the user has done. Each call makes a new post, so after a failure
 * the app first looks whether the feed has the post already. If the post can't be sent, the viewer
 * isn't told.
 */
export async function sendGraphQLPost(
  user: UserRecord,
  type: string,
  content: string,
  comp = 1,
): Promise<true | undefined> {
  if (isMinor(user)) return undefined;
  const input = { userId: user.userId, comp, type, content };
  const context = authContext(user);
  let refusals = 0;
  const send = () =>
    sendOperation(CREATE_USER_POST, { input }, { ...context, isSentOnce: true }).catch(
      (failure: unknown) => {
        if (meaningOf(failure) === 'no') refusals += 1;
        throw failure;
      },
    );
  async function sendIfMissing() {
    const { FEEDgetUserFeed: feed } = await sendOperation(GET_USER_FEED, {}, context, userFeed);
    const isThere = feed?.posts?.items?.some(
      (post) => post.userId === user.userId && post.type === type && post.content === content,
    );
    if (!isThere) await send();
  }

  if (await succeeds(send())) return true;
  const tries = createTries();
  for (let count = 2; count <= MOST_TRIES && refusals < MOST_REFUSALS; count++) {
    // Wait before looking for the post: even an accepted one takes a moment to reach the feed.
    await tries.rest();
    const viewer = currentUser(globalStore.getState());
    // The viewer may have signed out meanwhile, or hidden their votes.
    if (viewer?.userId !== user.userId || (type === 'VOTE' && !viewer.voteVisible)) break;
    if (await succeeds(sendIfMissing())) return true;
  }
  return undefined;
}
