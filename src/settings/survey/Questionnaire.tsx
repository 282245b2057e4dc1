/*
 * Leads the viewer through a survey page by page, collects the answers and sends them together
 * after the last question. `page` and `answers` live here; `Pages` shows the one and reports
 * changes to the other. The main button goes on or sends, but stays off until the current question
 * has an answer. `useSending` supplies the phase: 'sending' blocks the button, 'failed' shows a
 * message and leaves the answers for another try, and 'taken' replaces everything with the
 * thank-you.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { headRoom, rel, width } from '@/core/deviceMetrics';
import { useUnsaved } from '@/core/life/unsaved';
import { useTexts } from '@/core/texts/texts';
import { screenReader } from '@/device/screen/screenReader';
import { useWayBack } from '@/device/screen/wayBack';
import { baseColors, juryColors } from '@/ui/colorStyles';
import { PageDots } from '@/ui/pages/PageDots';
import { Aloud } from '@/ui/text/Aloud';
import { Title } from '@/ui/text/FirstHeading';
import { P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import type { Answers, Survey } from '../state/surveyApi';
import { Pages } from './Pages';
import { PINK } from './pink';
import { Thanks } from './Thanks';
import { useSending } from './useSending';
import { useWording } from './useWording';

/** Two long buttons don't fit side by side on a narrow phone. */
const BUTTON = width < 380 ? 'regular' : 'long';

/** One question after the other, then a thank-you. */
export function Questionnaire({ survey: { id, questions } }: { survey: Survey }) {
  const t = useTexts('survey.general');
  const wordsOf = useWording();
  const [page, setPage] = useState(0);
  // The key is the question's id, so another choice for the same question overwrites the first,
  // and the number of keys stays the same.
  const [answers, setAnswers] = useState<Answers>({});
  const { phase, send } = useSending(id);
  useUnsaved(phase !== 'taken');

  const placeOf = (at: number) =>
    t('place', 'Fråga {{number}} av {{count}}', { number: at + 1, count: questions.length });
  const spoken = (at: number) => `${placeOf(at)}. ${wordsOf(questions[at])}`;
  // The spoken text is built from `next`, because `page` keeps the old number until the next
  // render.
  const turnTo = (next: number) => {
    setPage(next);
    screenReader.say(spoken(next));
  };
  const turnBack = () => turnTo(page - 1);
  // This hook has to stay above the early return, since React needs the same hooks in the same
  // order on each render.
  useWayBack(page > 0 && phase !== 'taken', turnBack);
  if (phase === 'taken') return <Thanks />;

  const isLast = page === questions.length - 1;
  // Pages are answered in order, so a newly reached page finds as many answers as there are pages
  // before it. On page 1, one answer means that this question is still open, and two mean that it
  // is answered. After a step back the count is higher than `page`, so the button stays on. This
  // needs a different id for each question.
  const lacksAnswer = Object.keys(answers).length === page;
  const isOff = lacksAnswer || phase === 'sending';
  return (
    <View style={styles.column}>
      {/* Comes first, because it tells more than the question's own heading. */}
      <Title>{spoken(page)}</Title>
      <Pages
        questions={questions}
        page={page}
        onAnswer={(question, { value }) =>
          setAnswers((given) => ({ ...given, [question.id]: value }))
        }
      />
      <View accessible role="img" aria-label={placeOf(page)}>
        <PageDots
          count={questions.length}
          current={page}
          colour={baseColors.lightpink}
          otherColour={baseColors.lightgray}
        />
      </View>
      <View style={styles.failure}>
        {phase === 'failed' && (
          <Aloud>
            <P white>{t('send_failed', 'Svaren kunde inte skickas. Försök igen.')}</P>
          </Aloud>
        )}
      </View>
      <View style={styles.buttons}>
        {page > 0 && (
          <Theme.Button jury={PINK} type={BUTTON} onPress={turnBack} style={styles.filled}>
            {t('btn_back', 'Tillbaka')}
          </Theme.Button>
        )}
        <Theme.Button
          key={isLast ? 'send' : 'next'}
          jury={PINK}
          type={BUTTON}
          disabled={isOff}
          onPress={() => (isLast ? void send(answers) : turnTo(page + 1))}
          style={[!isOff && styles.filled, lacksAnswer && styles.pale]}
        >
          {isLast ? t('btn_send', 'Skicka svar') : t('btn_next', 'Nästa fråga')}
        </Theme.Button>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, paddingTop: 60 + headRoom, paddingBottom: rel(40) },
  failure: { minHeight: rel(30), paddingHorizontal: 20 },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 12 },
  filled: { backgroundColor: juryColors(PINK).main, color: 'white' },
  pale: { opacity: 0.5 },
});
