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
 * A service that fails at a message each time mustn't hold up the group's next ones for ever. Without
 * a connection there is no end to the patience.
 */
const PATIENCE = 5 * 60_000;

/** By message: since when the service answers each try with a fault, and when it did so last. */
const faults = new Map<string, { since: number; last: number }>();

function isHopeless(failure: unknown, { id }: OwnMessage): boolean {
  const meaning = meaningOf(failure);
  if (meaning === 'noAnswer') faults.delete(id);
  if (meaning === 'no' || meaning === 'noAnswer') return meaning === 'no';
  const last = Date.now();
  const earlier = faults.get(id);
  // While the app was away, nobody has tried.
  const since = earlier && last - earlier.last < PATIENCE ? earlier.since : last;
  faults.set(id, { since, last });
  return last - since > PATIENCE;
}

const heardMessage = (state: RootState, { groupId, id }: OwnMessage) =>
  chatOf(state, groupId).messages.find((message) => message.id === id);

/**
 * The message as it comes back to everybody in the chat. On a slow network that may be long before the
 * answer, and whoever sees it there wants to write the next one.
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

/** What was typed offline may no longer fit a chat that has gone on for days. */
const LONGEST_WAIT = 24 * 60 * 60_000;

/** Looks for a message in the chat itself, where an earlier try may have put it. */
function foundMessage({ groupId, id, sentAt }: OwnMessage, user: UserRecord) {
  const context = { ...authContext(user), isSentOnce: true };
  const since = sentAt + serverTime() - Date.now();
  const reading = { groupId, userId: user.userId, context };
  return findMessage(reading, since, (message) => message.id === id).catch(() => undefined);
}

/** Puts a message back into its field, and says so. */
const giveBack = (message: OwnMessage) =>
  forViewer(async (dispatch, getState, { userId }) => {
    const { groupId } = message;
    const before = membershipOf(getState(), groupId);
    // A group refuses whoever isn't in it any more. Reading the viewer's groups then leads them home.
    await dispatch(getMember()).catch(() => {});
    const current = membershipOf(getState(), groupId);
    if (current) dispatch(messageReturned({ userId, message }));
    const body = textsOf('group.chat')(
      'refused',
      'Ditt meddelande i {{group_name}} kunde inte skickas.',
      { group_name: (current ?? before)?.group?.name ?? '' },
    );
    const link = current && `app:/${groupPath(groupId)}/isChat`;
    dispatch(addWarning({ body, link, timed: true }));
  });

/** Rejects if the message must be sent again. Its id keeps it from showing twice. */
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
        // The outbox repeats it, and knows by then whether it has come back as an event.
        { ...authContext(user), isSentOnce: true },
        createAnswer,
      );
      message = await Promise.race([
        answer.then(({ CHATcreateMessage }) => CHATcreateMessage),
        echo.message,
      ]);
    } catch (failure) {
      // It may have come back as an event all the same.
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

/** The viewer's message in a group that the service may not have yet. There is one at a time. */
export const messageOnItsWay = (state: RootState, groupId: string): OwnMessage | undefined =>
  outbox.waitingIn(state).find((message) => message.groupId === groupId);

export const returnedMessage = (state: RootState, groupId: string): OwnMessage | undefined =>
  state.returnedMessages.messages[viewerId(state)]?.[groupId];

export const forgetReturned =
  (groupId: string): Thunk<void> =>
  (dispatch, getState) =>
    void dispatch(returnedForgotten({ userId: viewerId(getState()), groupId }));

/** From now on the message is on the device, until the service takes or refuses it. */
export const sendMessage =
  (groupId: string, text: string): Thunk<void> =>
  (dispatch, getState) => {
    const state = getState();
    // A second press may come before the first is drawn.
    if (messageOnItsWay(state, groupId)) return;
    const returned = returnedMessage(state, groupId);
    // The service may have a message that seemed to fail.
    const isAgain = returned?.text === text && !heardMessage(state, returned);
    const id = isAgain ? returned.id : randomUuid();
    void dispatch(outbox.put({ id, groupId, text, sentAt: Date.now() }));
    dispatch(forgetReturned(groupId));
  };
