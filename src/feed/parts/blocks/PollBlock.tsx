/*
 * Shows the poll of a post, first as answer buttons and then as bars with each answer's share. The
 * clock readings decide when the poll is over, and `chosen` holds the viewer's answer, from the
 * poll itself or else from the store. Together with the short `isAnswering` state they give
 * `hasButtons`, which picks buttons or bars for all rows at once. An answer goes out through
 * `answerPoll`, and a poll that ends on the screen fetches the feed again after a random pause.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { calculateTimeRemaining } from '@/core/dates';
import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { textsOf, useTexts } from '@/core/texts/texts';
import { rnd } from '@/core/values/numbers';
import { screenReader } from '@/device/screen/screenReader';
import { Aloud } from '@/ui/text/Aloud';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { useJuryColors } from '@/ui/theme/useJury';
import { useBetweenTouches } from '@/ui/useBetweenTouches';
import { useClockReading } from '@/ui/useClockReading';
import { useTimeout } from '@/ui/useTimeout';
import { getGlobalFeed } from '../../state/feedActions';
import { calculateCurrentResults } from '../../state/postContents';
import type { Poll } from '../../state/posts';
import { answerPoll } from '../../state/responses';
import { INSET, looks } from '../looks';

/** How long the chosen button shows before the results. */
const ANSWERING = 500;
const SECOND = 1000;
/**
 * A poll ends for everybody in the same second. So each phone waits for a random time, this long at
 * most, before it asks for the final counts.
 */
const LONGEST_PAUSE = 15 * SECOND;

const secondsLeft = ({ endTime = 0 }: Poll) => calculateTimeRemaining(endTime).as('seconds');

/** The time left, in its largest unit. */
function closingText(seconds: number): string {
  // Zero or less counts as closed, the same limit that `hasEnded` uses below.
  const t = textsOf('startpage.poll');
  if (seconds <= 0) return t('closed', 'Poll avslutad');
  // Each unit is rounded from the seconds on its own, and the larger units are tried first. 5400
  // seconds give 90 minutes and 2 hours, so the text says two hours. 84,600 seconds are 23.5
  // hours, which round to 24, and 0.98 days, which round to 1, so days are never 0 here.
  const [minutes, hours, days] = [60, 3600, 86_400].map((unit) => Math.round(seconds / unit));
  if (hours >= 24) {
    return days === 1
      ? t('day', 'Stänger om en dag')
      : t('days', 'Stänger om {{days}} dagar', { days });
  }
  if (minutes >= 60) {
    return hours === 1
      ? t('hour', 'Stänger om en timme')
      : t('hours', 'Stänger om {{hours}} timmar', { hours });
  }
  // This looks at the seconds, as 45 of them would already round to one minute.
  if (seconds < 60) return t('seconds', 'Stänger om några sekunder');
  return minutes === 1
    ? t('minute', 'Stänger om en minut')
    : t('minutes', 'Stänger om {{minutes}} minuter', { minutes });
}

export function PollBlock({ poll }: { poll: Poll }) {
  const t = useTexts('startpage.poll');
  const dispatch = useDispatch();
  const { light } = useJuryColors();
  const closing = useClockReading(() => closingText(secondsLeft(poll)), SECOND);
  const hasEnded = useClockReading(() => secondsLeft(poll) <= 0, SECOND);
  // Buttons must not turn into results while a finger is on them.
  const isOver = useBetweenTouches(hasEnded);
  // Keeps the value from the first render. A poll that was over from the start thus never asks for
  // new counts.
  const [wasOver] = useState(isOver);
  const [isAnswering, setAnswering] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  // Drawn once and kept. The component renders again while the timeout waits, and a new number
  // each time would change its delay.
  const [pause] = useState(() => rnd(SECOND, LONGEST_PAUSE));
  // The own-property check keeps an id that matches an inherited name, such as "toString", from
  // being read as an answer.
  const given = useAppSelector(({ feed }): number | undefined =>
    Object.hasOwn(feed.answers, poll.pollId) ? feed.answers[poll.pollId] : undefined,
  );

  useTimeout(() => setAnswering(false), isAnswering ? ANSWERING : null);
  useTimeout(() => void dispatch(getGlobalFeed()), isOver && !wasOver ? pause : null);

  const chosen = poll.userAnswer?.answer ?? given;
  // Without an answer the buttons stay until the poll is over. With one they stay only for the
  // `ANSWERING` time, disabled, and an answer from before this component appeared shows results at
  // once.
  const hasButtons = chosen === undefined ? !isOver : isAnswering;
  // The stored answer is passed on only while results show and the poll has no `userAnswer`, so
  // the same answer isn't handed over twice.
  const { rows, total } = calculateCurrentResults(
    poll,
    poll.userAnswer || hasButtons ? undefined : given,
  );

  // When the poll keeps its results to itself, the shares are left out and the bars fill the whole
  // row.
  const share = (percent: number) => (poll.showResults ? `${percent} %` : '');
  const chosenRow = hasButtons ? undefined : rows.find(({ number }) => number === chosen);
  const own =
    chosenRow &&
    t('own', 'Ditt svar: {{answer}}', {
      answer: `${chosenRow.text} ${share(chosenRow.percent)}`,
    });
  // Say that the results have come, but not each later count.
  const [hadButtons] = useState(hasButtons);
  // An effect event reads the newest `own` without making it a dependency. Its text holds the
  // percentage, so as a dependency it would be read aloud at each new count.
  const sayOwn = useEffectEvent(() => {
    if (hadButtons && own) screenReader.say(own);
  });
  // Also runs on mount, but says nothing then: with buttons `own` is undefined, and without them
  // `hadButtons` is false.
  useEffect(() => sayOwn(), [hasButtons]);
  const isRefused = hasFailed && chosen === undefined && !isOver;

  // The buttons are held before the request starts. If the time runs out with no answer in the
  // poll or the store, they remain, since `chosen` is still undefined. Only a result of exactly
  // `false` counts as failed, and a new try first takes the old message away.
  async function answer(number: number) {
    setAnswering(true);
    setFailed(false);
    setFailed((await dispatch(answerPoll(poll.pollId, number))) === false);
  }

  return (
    <View style={styles.poll}>
      <B style={[looks.body, styles.question]}>{poll.question}</B>
      {rows.map(({ number, text, percent }) =>
        hasButtons ? (
          <Theme.Button
            key={number}
            type="slim"
            frame
            inverted={number !== chosen}
            disabled={chosen !== undefined}
            onPress={() => void answer(number)}
            style={styles.answer}
          >
            {text}
          </Theme.Button>
        ) : (
          <View
            key={number}
            {...(number === chosen && { accessible: true, role: 'img', 'aria-label': own })}
            style={[styles.answer, styles.result]}
          >
            <View
              style={[
                styles.bar,
                { width: `${poll.showResults ? percent : 100}%` },
                number === chosen && { backgroundColor: light },
              ]}
            />
            <B semi={number !== chosen} style={[looks.body, styles.text]}>
              {text}
            </B>
            {poll.showResults && <B style={looks.body}>{share(percent)}</B>}
          </View>
        ),
      )}
      <View style={styles.foot}>
        <Text style={looks.quiet}>{t('total', '{{total}} svar', { total })}</Text>
        {isRefused ? (
          <Aloud>
            <Text style={looks.quiet}>{t('failed', 'Gick inte fram. Försök igen!')}</Text>
          </Aloud>
        ) : (
          <Text style={looks.quiet}>{closing}</Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  poll: { gap: 8, paddingHorizontal: INSET },
  question: { marginBottom: 2, fontSize: Math.max(15, rel(18)) },
  // Buttons and results have the same height, so that nothing moves after an answer.
  answer: { minHeight: 44, paddingVertical: 4 },
  result: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderRadius: 22,
    overflow: 'hidden',
    backgroundColor: '#F7F8FA',
  },
  bar: { position: 'absolute', top: 0, bottom: 0, left: 0, backgroundColor: '#eaeaeb' },
  text: { flex: 1 },
  foot: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 2 },
});
