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

/** For `catch`: if a call in this file fails, the viewer gets no error message. */
const nothing = () => undefined;

/**
 * Call it after a failure: the viewer may no longer be in the group. Reading their groups then
 * leads them out of it.
 */
const checkMembership = (dispatch: Dispatch) => void dispatch(getMember()).catch(nothing);

const requestPage = (user: UserRecord, groupId: string, token?: string) =>
  readPage({ groupId, userId: user.userId, context: authContext(user) }, token).catch(nothing);

/** Loads the newest messages of a group's chat. Resolves with whether that has worked. */
export const readFirstPage = (groupId: string) =>
  forViewer(async (dispatch, getState, user) => {
    dispatch(firstPageAsked({ groupId }));
    const { gaps, messages: before } = chatOf(getState(), groupId);
    const page = await requestPage(user, groupId);
    if (page) dispatch(firstPageArrived({ groupId, page, gaps, before }));
    else checkMembership(dispatch);
    return !!page;
  });

/**
 * Reads page after page, from the newest back, until one has messages from before `oldest`, or none
 * is left. Returns only the last page.
 */
async function requestPageBefore(user: UserRecord, groupId: string, oldest = '') {
  for (let token: string | undefined; ;) {
    const page = await requestPage(user, groupId, token);
    const isFurther = page?.items.some(({ createdAt }) => createdAt < oldest);
    if (!page?.nextToken || isFurther) return page;
    token = page.nextToken;
  }
}

/**
 * Reads older messages, page by page, until the chat has another one to show, or none is left. A
 * page may have only messages from the TV programme, which the chat hides.
 */
export const readOlderPage = (groupId: string): Thunk<Promise<void>> =>
  forViewer(async (dispatch, getState, user) => {
    const { nextToken: token, isPaging, messages } = chatOf(getState(), groupId);
    if (token === undefined || isPaging) return;
    dispatch(olderPageAsked({ groupId }));
    const page = await (token === FROM_THE_START
      ? requestPageBefore(user, groupId, messages[0]?.createdAt)
      : requestPage(user, groupId, token));
    // If the token has changed meanwhile, `olderPageEnded` ignores this page, and the right one
    // must be read.
    const isInOrder = chatOf(getState(), groupId).nextToken === token;
    dispatch(olderPageEnded({ groupId, token, page }));
    const isSeen = isInOrder && page?.items.some(isVisible);
    if (page && !isSeen) await dispatch(readOlderPage(groupId));
  });

/**
 * Tells the service that the viewer has read everything. The call isn't repeated by itself: a late
 * one would also mark newer messages as read.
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

/**
 * The reaction that was chosen last, by viewer and message. An entry stays only until its reaction
 * is sent.
 */
const chosen = new Map<string, number>();

/**
 * For each message, only one call is made at a time: two could arrive in the wrong order, and the
 * older choice would stay. A choice made meanwhile is sent after the call.
 */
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
