/*
 * Shows the control that fits the friendship and starts the change when it is pressed.
 * `user.state` chooses the control, and `pressed` lies over it as a guess, so that the view
 * answers before the new state arrives. Asking and accepting go through `guess`, which takes the
 * guess back on failure; refusing, removing and cancelling all end in `end`, which also leaves the
 * page.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { UserRecord } from '@/backend/user/userRecord';
import { rel } from '@/core/deviceMetrics';
import { askFirst } from '@/core/life/askFirst';
import { underLoader } from '@/core/life/underLoader';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { wait } from '@/core/values/wait';
import { baseColors, juryColors } from '@/ui/colorStyles';
import { B } from '@/ui/text/textStyles';
import {
  acceptFriendRequest,
  addFriend,
  deleteFriendRequest,
  isFriendshipChanging,
} from '../../state/friendActions';
import { avatarSize, avatarTop } from './headerSizes';
import { Pill, pillHeight } from './Pill';

/**
 * In milliseconds. It isn't tied to how long `addFriend` takes.
 */
const LOADER_AFTER_ASKING = 2000;

/** The button or the bubble with which the viewer changes their friendship with somebody. */
export function RelationControls({ user, name }: { user: UserRecord; name: string }) {
  const t = useTexts('profile.friends_profile');
  const dispatch = useDispatch();
  const goBack = useGoBack();
  const { userId, state } = user;
  // Remembers a press until the list of friends has a new state for this person, or the call fails.
  const [pressed, setPressed] = useState<{ at: string | undefined } | null>(null);
  // Setting state during rendering makes React render again at once, so an outdated guess isn't
  // drawn. For example, a press at `undefined` is forgotten when the state becomes 'REQUEST_SENT',
  // and the same pill then follows from `state` alone.
  if (pressed && pressed.at !== state) setPressed(null);

  const isBusy = useAppSelector((store) => isFriendshipChanging(store, userId));

  async function guess(outcome: Promise<boolean | undefined>) {
    // `at` holds the state before the press, not the expected one. It sits in an object because it
    // can be `undefined` itself, while `null` means that nothing was pressed.
    setPressed({ at: state });
    // Both false and `undefined` count as failure and bring the former control back. After success
    // the guess stays, because the new state may arrive later than the result.
    if (!(await outcome)) setPressed(null);
  }

  // The loader and the request are two separate dispatches, and neither waits for the other.
  function ask() {
    void dispatch(underLoader(() => wait(LOADER_AFTER_ASKING)));
    void guess(dispatch(addFriend(user)));
  }

  // `goBack` doesn't wait for the deletion, which can go on after this component is gone. That is
  // why `isBusy` is read from the store and not kept in local state.
  function end() {
    void dispatch(underLoader(deleteFriendRequest(userId)));
    goBack();
  }

  // Hands `end` to the question instead of calling it. The refusal in the bubble calls `end`
  // directly, without a question.
  const confirm = (question: string, yes: string, no: string) =>
    dispatch(askFirst(question, end, { yes, no }));
  const named = { username: name };
  const confirmRemoving = () =>
    confirm(
      t('popup_remove_friend', 'Vill du sluta vara vän med {{username}}?', named),
      t('popup_yes', 'Ja, orka'),
      t('popup_no', 'Nej'),
    );
  const confirmCancelling = () =>
    confirm(
      t(
        'popup_remove_request',
        'Är du säker på att du vill avbryta din vänförfrågan till {{username}}',
        named,
      ),
      t('popup_rr_yes', 'Ja, orka'),
      t('popup_rr_no', 'Nej'),
    );

  // While `acceptFriendRequest` or `deleteFriendRequest` is under way, there is nothing to press,
  // even if the viewer has left the profile and comes back.
  if (isBusy) return null;
  // The known states come before the bare test of `pressed` further down, because a guess means
  // different things: after accepting it hides the bubble, after asking it stands for a sent
  // request.
  if (state === 'FRIENDS') {
    return (
      <Pill onPress={confirmRemoving} style={styles.corner}>
        {t('btn_remove_friend', 'Ta bort vän')}
      </Pill>
    );
  }
  if (state === 'REQUEST_RECEIVED') {
    // Hides both answers after a yes, so that a second one can't be given. If accepting fails,
    // `guess` clears `pressed` and the bubble returns.
    if (pressed) return null;
    return (
      <View style={styles.beside}>
        <View style={styles.bubble}>
          <View style={styles.pointer} />
          <B style={styles.question}>{t('be_friends', 'Bli min vän?')}</B>
          <View style={styles.answers}>
            <Pill
              aria-label={`${t('yep', 'Jepp!')} ${t('add_friend', 'Lägg till vän')}`}
              onPress={() => void guess(dispatch(underLoader(acceptFriendRequest(userId))))}
              style={[styles.answer, { backgroundColor: juryColors(user.jury).main }]}
            >
              {t('yep', 'Jepp!')}
            </Pill>
            <Pill onPress={end} style={[styles.answer, styles.no]}>
              {t('nope', 'Näe!')}
            </Pill>
          </View>
        </View>
      </View>
    );
  }
  // A guess that gets this far comes from `ask`, so the pill for cancelling shows before the state
  // is 'REQUEST_SENT'.
  if (state === 'REQUEST_SENT' || pressed) {
    return (
      <Pill onPress={confirmCancelling} style={styles.corner}>
        {t('btn_cancel_request', 'Avbryt förfrågan')}
      </Pill>
    );
  }
  return (
    <Pill onPress={ask} style={styles.corner} textStyle={styles.gray}>
      {t('add_friend', 'Lägg till vän')}
    </Pill>
  );
}

/**
 * The side of the small square that, turned by 45 degrees, forms the tip of the bubble.
 */
const POINTER = rel(12);
/**
 * How far the middle of the round back button is below the top of the header's content. The button
 * in the other corner is level with it.
 */
const LEVEL = 40;

/**
 * With a `pillHeight` of 32 the corner pill starts at 40 - 16 = 24 and ends at 56, so its middle
 * is at `LEVEL`. `beside` begins half an avatar and one `POINTER` right of the centre, and shares
 * the avatar's top and height, so the bubble is centred on the picture's side.
 */
const styles = StyleSheet.create({
  corner: { position: 'absolute', top: LEVEL - pillHeight / 2, right: rel(20) },
  gray: { color: baseColors.darkgray },
  beside: {
    position: 'absolute',
    top: avatarTop,
    left: '50%',
    right: rel(6),
    height: avatarSize,
    marginLeft: avatarSize / 2 + POINTER,
    justifyContent: 'center',
  },
  bubble: {
    maxWidth: 170,
    gap: rel(8),
    paddingVertical: rel(10),
    paddingHorizontal: rel(7),
    borderWidth: 1,
    borderRadius: rel(14),
    borderColor: baseColors.lightgray,
    backgroundColor: 'white',
  },
  pointer: {
    position: 'absolute',
    top: '50%',
    left: -POINTER / 2 - 1,
    width: POINTER,
    height: POINTER,
    borderLeftWidth: 1,
    borderBottomWidth: 1,
    borderColor: baseColors.lightgray,
    backgroundColor: 'white',
    transform: [{ rotate: '45deg' }],
  },
  question: { fontSize: Math.max(11, rel(15)), color: baseColors.black, textAlign: 'center' },
  answers: { flexDirection: 'row', gap: rel(5) },
  answer: { flex: 1, paddingHorizontal: 0 },
  no: { backgroundColor: baseColors.lightgray },
});
