/*
 * Decides from one moment of server time whether an album's next cards can be fetched now or are
 * still counted down to. The store gives that moment, `useTimeLeft` turns it into a shrinking
 * number, and at 0 the countdown gives way to the button. Pressing the button dispatches the
 * request. When the store then holds a new moment, a new countdown is mounted with it.
 */
import { Fragment, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { serverTime } from '@/core/contest/serverTime';
import { rel } from '@/core/deviceMetrics';
import { showPrompt } from '@/core/life/lifeActions';
import { screenNow, type AskingScreen } from '@/core/life/screenNow';
import { DEFAULTS } from '@/core/settings/defaults';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { failureCode } from '@/core/values/failures';
import { Busy } from '@/ui/status/Busy';
import { Text } from '@/ui/text/Text';
import { P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { getNewCard } from '../state/getNewCard';
import { clockOf, nextFetchOf } from '../state/selectors';

/** The milliseconds until a moment of server time. The component redraws once a second. */
function useTimeLeft(until: number): number {
  // The starting value is computed on mounting only. A new `until` alone doesn't reset it, so the
  // caller has to mount the component again, which `GetCardButtonView` does with a key.
  const [left, setLeft] = useState(() => until - serverTime());
  useEffect(() => {
    // Once the time is up, no further timer is set and the redrawing ends.
    if (left <= 0) return;
    // The timer aims just past the next full second. With 61250 left it waits 260, which leaves
    // about 60990, and from there 1000 each time. A late timer corrects itself, because the time
    // left is measured again and not counted down.
    const timer = setTimeout(
      // If the phone's clock was set back, the time left may be the same as before. That would
      // redraw nothing, and the countdown would stop.
      () => setLeft(Math.min(until - serverTime(), left - 1)),
      (left % 1000) + 10,
    );
    return () => clearTimeout(timer);
  }, [until, left]);
  return left;
}

function FetchButton({ album }: { album: number }) {
  const t = useTexts();
  const dispatch = useDispatch();
  const [isBusy, setBusy] = useState(false);

  // The prompt goes through the screen that was noted when the request began, since the viewer may
  // be elsewhere by the time it fails.
  const tellCrowded = (screen: AskingScreen) => {
    const text = t('messages.messages.hof_timed_out', DEFAULTS.messages.HOF_TIMED_OUT);
    const ok = { text: t('cards.grid.btn_ok', 'OK'), special: true };
    dispatch(screen.tell(showPrompt(text, [ok])));
  };
  const fetchCards = () => {
    setBusy(true);
    const screen = screenNow();
    // `catch` comes before `then`, so the busy state ends after a success and after a failure
    // alike. Only the code TIMED_OUT brings up a message.
    void dispatch(getNewCard(album))
      .catch((failure: unknown) => failureCode(failure) === 'TIMED_OUT' && tellCrowded(screen))
      .then(() => setBusy(false));
  };

  // The busy sign takes the place of the button, so no second request can be started from here
  // while one is running.
  if (isBusy) return <Busy size={40} />;
  return (
    <Theme.Button type="longslim" lockOnClick onPress={fetchCards}>
      <Text style={styles.label}>{t('cards.grid.btn_fetch_card', 'Hämta kort')}</Text>
    </Theme.Button>
  );
}

function ButtonInTime({ album, next }: { album: number; next: number }) {
  const t = useTexts('cards.grid');
  const left = useTimeLeft(next);
  if (left <= 0) return <FetchButton album={album} />;
  return (
    <>
      <P>{t('next_card_countdown', 'Du kan hämta nästa kort om')}</P>
      <View accessible role="timer" style={styles.clock}>
        {clockOf(left)
          .split(':')
          .map((digits, at) => (
            <Fragment key={at}>
              {at > 0 && <Text style={styles.digits}>:</Text>}
              <Text style={[styles.digits, styles.group]}>{digits}</Text>
            </Fragment>
          ))}
      </View>
    </>
  );
}

/** The button for an album's next cards, or the countdown to them. */
export function GetCardButtonView({ album }: { album: number }) {
  // The key is what starts the next countdown. Without it, `left` would still be 0 or less when a
  // later moment arrives, the effect would return early, and the button would stay.
  const next = useAppSelector((state) => nextFetchOf(state, album));
  return (
    <View style={styles.place}>
      <ButtonInTime key={next} album={album} next={next} />
    </View>
  );
}

/**
 * Each group of digits has a fixed width, so the clock doesn't jitter as wide and narrow digits
 * alternate.
 */
const styles = StyleSheet.create({
  // A fixed height, so that the cards below don't move when the countdown replaces the button.
  place: {
    height: Math.max(41, rel(56)),
    marginTop: rel(10),
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: { fontFamily: 'Kanto-SemiBold' },
  clock: { flexDirection: 'row' },
  digits: { fontSize: rel(30), lineHeight: rel(36), color: '#9B9B9B', textAlign: 'center' },
  group: { width: rel(44) },
});
