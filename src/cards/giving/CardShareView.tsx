/*
 * Lets the viewer pick a friend and, for unnumbered copies, an amount, and then sends the card.
 * The button appears once a friend is chosen, and `give` passes the choices to `useSpending`. If
 * the card is spent at once, a prompt tells so, and the view waits for that prompt to go away
 * before it closes itself. Otherwise it closes as soon as the spending calls `onDone`.
 */
import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { isFriend } from '@/backend/user/people';
import { height, isPhone, rel } from '@/core/deviceMetrics';
import { showPrompt, type PromptRecord } from '@/core/life/lifeActions';
import { useUnsaved } from '@/core/life/unsaved';
import { DEFAULTS } from '@/core/settings/defaults';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { Theme } from '@/ui/theme/Theme';
import { useSpending } from '../parts/useSpending';
import { sendCardToFriend } from '../state/moveCopies';
import { FriendChoice } from './FriendChoice';
import { Band, CardSheet, Panel, WithNumber, type InOverlay } from './givingParts';
import { SelectAmount, useAmount } from './SelectAmount';

/**
 * Both ways of giving use the same view: `sn` decides whether a fixed band or the slider is shown.
 */
interface Props extends InOverlay {
  cardId: string;
  /** 0 for the pile of copies without a serial number. */
  sn: number;
}

/**
 * Gives a friend a single numbered copy, or as many unnumbered copies as the viewer chooses. If
 * that fails, the choices stay for the next try.
 */
export function CardShareView({ cardId, sn, closeOverlay }: Props) {
  const t = useTexts();
  const dispatch = useDispatch();
  const { spend, isSpending } = useSpending(cardId);
  // For a numbered copy there is no slider to call `choose`, so the amount stays 1.
  const { amount, choose } = useAmount(cardId);
  const [recipient, setRecipient] = useState<string>();
  const isStillFriend = useAppSelector((state) =>
    isFriend(currentUser(state)?.friends?.[recipient ?? ''] ?? {}),
  );
  // Drops the choice during the render itself, so the button isn't shown for someone who has just
  // stopped being a friend. It can't loop, since the condition fails once `recipient` is
  // undefined.
  if (recipient && !isStillFriend) setRecipient(undefined);
  useUnsaved(recipient !== undefined);
  // Pressing the chosen friend again clears the choice. The updater reads the old value itself, so
  // the callback never changes and the memoized `FriendChoice` isn't redrawn because of it.
  const toggle = useCallback(
    ({ userId }: { userId: string }) =>
      setRecipient((was) => (was === userId ? undefined : userId)),
    [],
  );

  // The prompt that says that the card was given away. When it closes, this view closes too.
  const [message, setMessage] = useState<PromptRecord>();
  // Compares the very object that was shown, so a different prompt in its place also counts as
  // closed.
  const isTold = useAppSelector(({ life }) => !!message && life.prompt !== message);
  // Calls the latest `closeOverlay` without making it a dependency, so a new function from the
  // parent doesn't run the effect again.
  const close = useEffectEvent(() => closeOverlay?.());
  useEffect(() => {
    if (isTold) close();
  }, [isTold]);

  function give(to: string) {
    const news =
      amount > 1
        ? t('messages.messages.hof_share_cards', DEFAULTS.messages.HOF_SHARE_CARDS)
        : t('messages.messages.hof_share_card', DEFAULTS.messages.HOF_SHARE_CARD);
    const ok = { text: t('cards.give.btn_ok', 'OK'), special: true };
    // The pile's 0 is sent as null, while a numbered copy keeps its number.
    spend(sendCardToFriend({ card: cardId, sn: sn || null, recipient: to, amount }), {
      news,
      // The view must stay open after 'now', because its effect is what waits for the prompt. The
      // stored `data` must be the same object as `life.prompt`, or `isTold` would be true at once.
      onDone(spent) {
        if (spent === 'now') setMessage(dispatch(showPrompt(news, [ok])).data);
        else closeOverlay?.();
      },
    });
  }

  const label = amount > 1 ? 'cards.give.btn_amount_multiple' : 'cards.give.btn_amount';
  return (
    <CardSheet cardId={cardId} cardStyle={styles.card}>
      {sn ? (
        <Band
          text={t('cards.give.header_gold', 'Ge bort kort [B]{{number}}[/B]', { number: `#${sn}` })}
          height={rel(74)}
        />
      ) : (
        <SelectAmount cardId={cardId} onSelectAmount={choose} />
      )}
      <Panel>
        <FriendChoice chosen={recipient} onPress={toggle} />
        {recipient !== undefined && (
          <View style={styles.floating}>
            <Theme.Button type="long" disabled={isSpending} onPress={() => give(recipient)}>
              <WithNumber text={t(label, 'Ge bort [B]{{amount}}[/B] kort', { amount })} />
            </Theme.Button>
          </View>
        )}
      </Panel>
    </CardSheet>
  );
}

const styles = StyleSheet.create({
  card: { height: height * (isPhone ? 0.3 : 0.4) },
  floating: { position: 'absolute', bottom: rel(50), maxWidth: '80%', alignSelf: 'center' },
});
