import { authContext } from '@/backend/graphql/authContext';
import { sendOperation } from '@/backend/graphql/sendOperation';
import { createOutbox } from '@/backend/unfinished/createOutbox';
import { viewerId } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import type { UserRecord } from '@/backend/user/userRecord';
import { serverTime } from '@/core/contest/serverTime';
import { addWarning } from '@/core/notices/notices';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import type { RootState } from '@/core/store/RootState';
import { textsOf } from '@/core/texts/texts';
import { meaningOf } from '@/core/values/failures';
import { randomUuid } from '@/device/system/random';
import { checkForAchievements } from '@/rewards/state/achievements';
import { getMember } from '../groupActions';
import { groupPath } from '../groupPath';
import { membershipOf } from '../matchGroupMembers';
import { CREATE_MESSAGE, createAnswer } from './chatMessageDocuments';
import { chatOf, messageSent, type ChatMessage } from './chatSlice';
import { normalised } from './normalised';
import { findMessage } from './pages';
import { messageReturned, returnedForgotten, type OwnMessage } from './returnedMessages';

/**
 * A message goes back into the text field if the service has answered every try with a failure for
 * this long. Until then, the viewer can't send another message to the group.
 */
const PATIENCE = 5 * 60_000;

/** By message id: the time of the service's first failure, and that of its last. */
const faults = new Map<string, { since: number; last: number }>();

function isHopeless(failure: unknown, { id }: OwnMessage): boolean {
  const meaning = meaningOf(failure);
  if (meaning === 'noAnswer') faults.delete(id);
  if (meaning === 'no' || meaning === 'noAnswer') return meaning === 'no';
  const last = Date.now();
  const earlier = faults.get(id);
  // If the last failure is long ago, the app was in the background, and sent nothing meanwhile. So
  // count `PATIENCE` from now.
  const since = earlier && last - earlier.last < PATIENCE ? earlier.since : last;
  faults.set(id, { since, last });
  return last - since > PATIENCE;
}

const heardMessage = (state: RootState, { groupId, id }: OwnMessage) =>
  chatOf(state, groupId).messages.find((message) => message.id === id);

/**
 * Waits for the message to show up in the chat. On a slow network, that may happen long before the
 * call is answered. The viewer can then write the next message at once.
 */
function comesBack(own: OwnMessage) {
  let stop = () => {};
  const message = new Promise<ChatMessage>((resolve) => {
    const look = () => {
      const heard = heardMessage(globalStore.getState(), own);
      if (heard) resolve(heard);
    };
    stop = globalStore.subscribe(look);
    look();
  });
  return { message, stop };
}

/**
 * After this time, a message goes back into the text field: the chat has gone on, and the message
 * may be out of place.
 */
const LONGEST_WAIT = 24 * 60 * 60_000;

/** Looks for a message in the chat itself, where an earlier try may have put it. */
function foundMessage({ groupId, id, sentAt }: OwnMessage, user: UserRecord) {
  const context = { ...authContext(user), isSentOnce: true };
  const since = sentAt + serverTime() - Date.now();
  const reading = { groupId, userId: user.userId, context };
  return findMessage(reading, since, (message) => message.id === id).catch(() => undefined);
}

/** Puts a message that couldn't be sent into the text field again, and tells the viewer. */
const giveBack = (message: OwnMessage) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const { groupId } = message;
    const before = membershipOf(getState(), groupId);
    // The message may be refused because the viewer is no longer in the group. Reading their groups
    // then leads them out of it.
    await dispatch(getMember()).catch(() => {});
    const current = membershipOf(getState(), groupId);
    if (current) dispatch(messageReturned({ userId, message }));
    const body = textsOf('group.chat')(
      'refused',
      'Ditt meddelande i {{group_name}} kunde inte skickas.',
      { group_name: (current ?? before)?.group?.name || message.groupName || '' },
    );
    const link = current && `app:/${groupPath(groupId)}/isChat`;
    dispatch(addWarning({ body, link, timed: true }));
  });

/** Rejects if the message must be sent again. Its id stays the same, so it can't show twice. */
const deliver = (own: OwnMessage) =>
  forViewer(async (dispatch, getState, user) => {
    const { id, groupId, text } = own;
    const isOld = Date.now() - own.sentAt > LONGEST_WAIT;
    if (isOld && !heardMessage(getState(), own) && !(await foundMessage(own, user)))
      return void (await dispatch(giveBack(own)));
    const input = { id, memberId: user.userId, groupId, content: normalised(text) };
    let message;
    const echo = comesBack(own);
    try {
      const answer = sendOperation(
        CREATE_MESSAGE,
        { input },
        // The code below decides whether the message must be sent again.
        { ...authContext(user), isSentOnce: true },
        createAnswer,
      );
      message = await Promise.race([
        answer.then(({ CHATcreateMessage }) => CHATcreateMessage),
        echo.message,
      ]);
    } catch (failure) {
      // The message may have shown up in the chat all the same.
      message = heardMessage(getState(), own);
      if (!message && !isHopeless(failure, own)) throw failure;
      message ??= await foundMessage(own, user);
    } finally {
      echo.stop();
    }
    faults.delete(id);
    if (!message) return void (await dispatch(giveBack(own)));
    dispatch(messageSent({ groupId, message }));
    void dispatch(checkForAchievements({}, 'sent_group_mess'));
  });

const outbox = createOutbox<OwnMessage>(
  'messages',
  deliver,
  (message, earlier) => message.groupId === earlier.groupId,
);

export const sendWaitingMessages = outbox.sendWaiting;

/**
 * A group has at most one message on its way: `sendMessage` takes no other until that one has left
 * the outbox.
 */
export const messageOnItsWay = (state: RootState, groupId: string): OwnMessage | undefined =>
  outbox.waitingIn(state).find((message) => message.groupId === groupId);

export const returnedMessage = (state: RootState, groupId: string): OwnMessage | undefined =>
  state.returnedMessages.messages[viewerId(state)]?.[groupId];

export const forgetReturned =
  (groupId: string): Thunk<void> =>
  (dispatch, getState) =>
    void dispatch(returnedForgotten({ userId: viewerId(getState()), groupId }));

/**
 * Puts a message into the outbox. There it stays, also after a restart, until the service has got
 * it, or it goes back into the text field.
 */
export const sendMessage =
  (groupId: string, text: string): Thunk<void> =>
  (dispatch, getState) => {
    const state = getState();
    // A second press may come before the first one has disabled the button.
    if (messageOnItsWay(state, groupId)) return;
    const returned = returnedMessage(state, groupId);
    // The service may have got a message that seemed to fail. So if the viewer sends the same text
    // again, the message keeps its id, and can't show twice. But if the chat already shows the
    // message, the viewer wants to say the same once more. That is a new message, with a new id.
    const isAgain = returned?.text === text && !heardMessage(state, returned);
    const id = isAgain ? returned.id : randomUuid();
    const groupName = membershipOf(state, groupId)?.group?.name;
    void dispatch(outbox.put({ id, groupId, groupName, text, sentAt: Date.now() }));
    dispatch(forgetReturned(groupId));
  };
