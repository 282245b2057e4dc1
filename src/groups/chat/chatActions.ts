import { authContext } from '@/backend/graphql/authContext';
import { sendOperation } from '@/backend/graphql/sendOperation';
import { forViewer } from '@/backend/user/forViewer';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Dispatch, Thunk } from '@/core/store/actions';
import { succeeds } from '@/core/values/succeeds';
import {
  chatOf,
  firstPageArrived,
  firstPageAsked,
  FROM_THE_START,
  olderPageAsked,
  olderPageEnded,
  reactionsChanged,
} from '../state/chat/chatSlice';
import { getMember } from '../state/groupActions';
import { isVisible } from '../state/chat/kinds';
import { readPage } from '../state/chat/pages';
import { ADD_REACTION, reactionAnswer, SET_USER_READ } from '../state/chat/chatMessageDocuments';

/**
 * The viewer isn't told if messages can't be read, or a reaction can't be sent: they just don't
 * show.
 */
const nothing = () => undefined;

/**
 * A call may have failed because the viewer is no longer in the group. Reading their groups then
 * leads them out of it.
 */
const checkMembership = (dispatch: Dispatch) => void dispatch(getMember()).catch(nothing);

const requestPage = (user: UserRecord, groupId: string, token?: string) =>
  readPage({ groupId, userId: user.userId, context: authContext(user) }, token).catch(nothing);

/** Resolves with whether the page has come. */
export const readFirstPage = (groupId: string) =>
  forViewer(async (dispatch, getState, user) => {
    dispatch(firstPageAsked({ groupId }));
    const { gaps, messages: before } = chatOf(getState(), groupId);
    const page = await requestPage(user, groupId);
    if (page) dispatch(firstPageArrived({ groupId, page, gaps, before }));
    else checkMembership(dispatch);
    return !!page;
  });

/** The first page that reaches further back than what the device still has. */
async function requestPageBefore(user: UserRecord, groupId: string, oldest = '') {
  for (let token: string | undefined; ;) {
    const page = await requestPage(user, groupId, token);
    const isFurther = page?.items.some(({ createdAt }) => createdAt < oldest);
    if (!page?.nextToken || isFurther) return page;
    token = page.nextToken;
  }
}

/** Reads on until a page brings something that can be seen, or nothing is left. */
export const readOlderPage = (groupId: string): Thunk<Promise<void>> =>
  forViewer(async (dispatch, getState, user) => {
    const { nextToken: token, isPaging, messages } = chatOf(getState(), groupId);
    if (token === undefined || isPaging) return;
    dispatch(olderPageAsked({ groupId }));
    const page = await (token === FROM_THE_START
      ? requestPageBefore(user, groupId, messages[0]?.createdAt)
      : requestPage(user, groupId, token));
    // If the first page has been read again meanwhile, the paging has begun anew, and this page no
    // longer follows.
    const isInOrder = chatOf(getState(), groupId).nextToken === token;
    dispatch(olderPageEnded({ groupId, token, page }));
    const isSeen = isInOrder && page?.items.some(isVisible);
    if (page && !isSeen) await dispatch(readOlderPage(groupId));
  });

/**
 * Tells the service that the viewer has read everything. Resolves with whether the service has
 * heard it. The call isn't repeated by itself, because by then there may be messages that the
 * viewer hasn't seen.
 */
export const setUserRead = (groupId: string) =>
  forViewer((_dispatch, _getState, user) =>
    succeeds(
      sendOperation(
        SET_USER_READ,
        { userId: user.userId, groupId },
        { ...authContext(user), isSentOnce: true },
      ),
    ),
  );

/** The newest choice for each viewer and message whose reaction is on its way. */
const chosen = new Map<string, number>();

/** One call at a time for each message, so that the last choice is the last to arrive. */
export const setReaction = (id: string, code: number) =>
  forViewer(async (dispatch, _getState, user) => {
    const own = `${user.userId} ${id}`;
    const isOnItsWay = chosen.has(own);
    chosen.set(own, code);
    if (isOnItsWay) return;
    try {
      for (let sent: number | undefined; sent !== chosen.get(own);) {
        sent = chosen.get(own);
        const input = { id, reactions: JSON.stringify({ [user.userId]: sent }) };
        const sending = sendOperation(ADD_REACTION, { input }, authContext(user), reactionAnswer);
        const answer = await sending.catch(nothing);
        if (answer) dispatch(reactionsChanged(answer.CHATaddReaction));
      }
    } finally {
      chosen.delete(own);
    }
  });
