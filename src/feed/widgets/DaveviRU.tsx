/*
 * Draws the live TV tile and keeps its programme titles up to date. `useOnAir` works out the
 * current and next programme anew at each drawing, from the schedule and the server's time. One
 * timer redraws the tile when the programme changes, and a second, slower one asks for a new
 * schedule while nothing is on. The tile itself only chooses between a narrow and a wide layout.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { now } from '@/core/contest/serverTime';
import { rel } from '@/core/deviceMetrics';
import { createTries } from '@/core/life/tries';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { openLiveTv } from '@/livetv/state/openLiveTv';
import { onAir } from '@/livetv/state/schedule';
import { useSchedule } from '@/livetv/state/useSchedule';
import { baseColors } from '@/ui/colorStyles';
import { Picture } from '@/ui/pictures/Picture';
import { Marquee } from '@/ui/text/Marquee';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { Widget, widgetStyles } from './Widget';

/** The app checks at least this often which programme is on. */
const LONGEST_LOOK = 15_000;

/**
 * The pauses between the app's requests for a schedule while no programme is on. The service sends
 * each new schedule by itself, but one may get lost.
 */
const PACE = { first: 20_000, longest: 10 * 60_000, spread: 1 / 2 };

/** The current and the next programme. */
function useOnAir() {
  const { schedule, askAgain } = useSchedule();
  // The state's value is never read. Each new `{}` differs from the last, which forces a redraw
  // and so a new look at the schedule.
  const [, redraw] = useState({});
  const { current, next } = onAir(schedule ?? [], now());

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    function wait() {
      // `endTime` and `now()` are in seconds, the timer in milliseconds. With 4 seconds left it
      // waits 4100 ms, just past the end; with 60 left, 15,000. The lower limit of 100 keeps a
      // programme that is already over from causing a rush of looks.
      const left = current ? (current.endTime - now()) * 1000 + 100 : LONGEST_LOOK;
      timer = setTimeout(look, Math.max(100, Math.min(left, LONGEST_LOOK)));
    }
    function look() {
      const found = onAir(schedule ?? [], now());
      // After a change, the redraw brings new dependencies, and the effect starts the next timer.
      // Without a change nothing is redrawn, so `look` has to go on waiting by itself.
      if (found.current !== current || found.next !== next) redraw({});
      else wait();
    }
    wait();
    return () => clearTimeout(timer);
  }, [schedule, current, next]);

  // Also true while no schedule is known. As a plain boolean it stays the same when another empty
  // schedule arrives, so the pauses don't start again from the shortest.
  const isSilent = !current;
  useEffect(() => {
    if (!isSilent) return;
    const tries = createTries(PACE);
    // Each request arranges the next one, until a programme comes on or the tile is removed.
    const wait = () =>
      tries.again(() => {
        askAgain();
        wait();
      });
    wait();
    return tries.cancel;
  }, [isSilent, askAgain]);

  // `isKnown` tells a schedule that hasn't arrived from one with nothing on. Only the second may
  // be called "no broadcast". Here `now` is a title, not the time.
  return { isKnown: schedule !== null, now: current?.title, next: next?.title };
}

/**
 * The box on the start page that opens the live TV. During a broadcast of the contest it isn't
 * shown.
 */
export function DaveviRU({ isHalf }: { isHalf: boolean }) {
  const t = useTexts('startpage.header_video');
  const dispatch = useDispatch();
  const { isKnown, now: title, next } = useOnAir();
  // Used by both layouts: under the logo if the tile is narrow, above the title if it is wide.
  const heading = <B style={[widgetStyles.small, styles.heading]}>{t('playing_now', 'JUST NU')}</B>;
  return (
    <Widget isHalf={isHalf} isDark onPress={() => dispatch(openLiveTv())}>
      <View style={styles.sign}>
        <Picture source={require('@/assets/img/feed/liveTv.png')} style={styles.logo} />
        {isHalf && heading}
      </View>
      {isHalf ? (
        <B white numberOfLines={3} style={[widgetStyles.texts, styles.narrow]}>
          {title || (isKnown && t('no_broadcast_2', 'Ingen\nsändning'))}
        </B>
      ) : (
        <View style={widgetStyles.texts}>
          {heading}
          <Marquee style={styles.title}>
            {title || (isKnown ? t('no_broadcast', 'Ingen sändning') : '\u00a0')}
          </Marquee>
          {!!next && (
            <Text numberOfLines={1} style={styles.next}>
              <B>{t('next', 'NÄSTA:')}</B> {next}
            </Text>
          )}
        </View>
      )}
    </Widget>
  );
}

const styles = StyleSheet.create({
  sign: { alignItems: 'center', gap: 3 },
  logo: { width: rel(56), height: rel(56) / 1.34 },
  heading: { color: baseColors.lightpink },
  title: { color: 'white', fontFamily: 'Kanto-Bold', fontSize: rel(18) },
  narrow: { fontSize: rel(14) },
  next: { color: '#C9CCE0', fontSize: Math.max(11, rel(13)) },
});
