/*
 * Draws the two competition cards of the start page: the one to predict next and the latest one
 * with scored predictions. Each takes a competition id from the store, reads the competition and
 * the viewer's prediction with it, and chooses its lines from what is known so far. Both use
 * `Card` as the frame, which leads to the page of that competition.
 */
import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { checkForAchievements } from '@/rewards/state/achievements';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RouterLink } from '@/ui/controls/RouterLink';
import { B } from '@/ui/text/textStyles';
import { PredictionLine } from '../parts/PredictionLine';
import { PredictionTimeRemaining } from '../parts/PredictionTimeRemaining';
import { Score } from '../parts/Score';
import { StatusLine } from '../parts/StatusLine';
import { ShareButton } from '../share/ShareButton';
import {
  haveEntriesOnAir,
  nextCompetitionId,
  previousCompetitionId,
} from '../state/cardCompetitions';
import {
  getPredictedCompetition,
  getUserPrediction,
  getUserResult,
  isBeingSent,
} from '../state/selectors';
import { correctCount, isComplete, pointsOf, slotCount } from '../state/slots';

/**
 * The padding of a card before `rel` scales it. `PredictionLine` gets the same number as
 * `parentPadd`, so a change here reaches both.
 */
const INSET = 18;

/** The box with the competition to predict next. */
export function NextPred() {
  const t = useTexts('prediction.start_competition');
  const tAdd = useTexts('prediction.add');
  // 0 stands for no competition. The selectors below still run with it, because hooks can't be
  // skipped.
  const cid = useAppSelector(nextCompetitionId) ?? 0;
  const competition = useAppSelector((state) => getPredictedCompetition(state, cid));
  const haveEntries = useAppSelector(haveEntriesOnAir);
  const complete = useAppSelector((state) =>
    isComplete(getUserPrediction(state, cid), competition ?? {}),
  );
  const isSending = useAppSelector((state) => isBeingSent(state, cid));
  if (!competition) return null;

  const isOpen = competition.predictionOpen;
  // This looks at the competition on air, which may be another than `cid`.
  const lockText = haveEntries
    ? t('closed', 'Tippningen är nu låst!')
    : t('waiting', 'Vi väntar på startfält');
  const openText = complete
    ? t('registered', 'Din tippning är registrerad.')
    : t('reminder', 'Lägg din tippning nu!');
  // Either false or a text, so `||` below falls back to the usual status when nothing is being
  // sent.
  const sendingText = isSending && tAdd('prediction_sending', 'Din tippning skickas …');
  // While open, the card shows the remaining time, the prediction and its status. Once locked, a
  // complete prediction stays visible and waits for results. An incomplete one gives the notice of
  // no prediction, but only if the songs are known; before that, the lock text stands alone. The
  // share button waits until the prediction is complete and no longer being sent.
  return (
    <Card
      cid={cid}
      button={complete && !isSending && <ShareButton cid={cid} type="prediction" onCard />}
    >
      <B style={[styles.title, styles.centred]}>{competition.name}</B>
      {isOpen ? (
        <PredictionTimeRemaining competition={competition} />
      ) : (
        <StatusLine locked text={lockText} />
      )}
      {(isOpen || complete) && <PredictionLine cid={cid} parentPadd={INSET} />}
      {isOpen && <StatusLine text={sendingText || openText} />}
      {!isOpen && complete && (
        <StatusLine text={sendingText || t('waiting_results', 'Väntar på resultat')} />
      )}
      {!isOpen && !complete && haveEntries && <NoPrediction />}
    </Card>
  );
}

/** The box with the latest competition whose predictions have been scored. */
export function PrevPred() {
  const dispatch = useDispatch();
  const t = useTexts('prediction.start_competition');
  const cid = useAppSelector(previousCompetitionId) ?? 0;
  const competition = useAppSelector((state) => getPredictedCompetition(state, cid));
  const prediction = useAppSelector((state) => getUserResult(state, cid));
  const hasResult = prediction.result.length > 0;
  const correct = correctCount(prediction);
  const hasPredicted = isComplete(prediction, competition ?? {});
  // With 5 slots, 5 correct answers give true and 4 give false. Without a result it is false,
  // whatever the counts are.
  const isAllRight = hasResult && correct === slotCount(competition ?? {});

  // `cid` is a dependency because `isAllRight` may stay true from one competition to the next.
  // Without it, the second full score in a row would start no check.
  useEffect(() => {
    if (isAllRight) void dispatch(checkForAchievements({}, 'all_correct_predictions'));
  }, [dispatch, isAllRight, cid]);
  // Tests the id and not the competition, because the line-up may lack a competition that is
  // already scored. The card then appears without a name and with dots for the score.
  if (!cid) return null;

  const name = competition ? competition.name || '-' : '';
  // Dots mean that a complete prediction still waits for its result. A viewer who didn't complete
  // one has nothing to wait for, so the score appears at once.
  return (
    <Card cid={cid} button={hasResult && <ShareButton cid={cid} type="predictionResults" onCard />}>
      <View style={styles.titleRow}>
        <B style={styles.title}>{`${t('results', 'Resultat')} ${name}`}</B>
        {competition && (hasResult || !hasPredicted) ? (
          <Score correct={correct} points={pointsOf(prediction)} />
        ) : (
          <Score correct="..." points="..." />
        )}
      </View>
      {hasResult && <PredictionLine cid={cid} parentPadd={INSET} />}
      {!hasResult && !hasPredicted && <NoPrediction />}
    </Card>
  );
}

function NoPrediction() {
  const t = useTexts('prediction.start_competition');
  return <B style={styles.none}>{t('no_prediction', 'Du lade tyvärr ingen tippning')}</B>;
}

/**
 * The box around a competition. A press anywhere but on `button` opens the competition. Keys and
 * screen readers find a link for that, and `button` after it.
 */
function Card({ cid, button, children }: { cid: number; button: ReactNode; children: ReactNode }) {
  const navigate = useNavigate();
  const to = `/prediction/${cid}`;
  // `button` is beside the link and not inside it, so that it remains a control of its own. If it
  // is false, React draws nothing and the gap takes no space.
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={() => navigate(to)} style={styles.card}>
      <RouterLink to={to} activeOpacity={0.7} style={styles.link}>
        {children}
      </RouterLink>
      {button}
    </Pressable>
  );
}

/**
 * `flexShrink` lets a long title wrap beside the score in `titleRow` instead of pushing it out of
 * the card.
 */
const styles = StyleSheet.create({
  card: {
    gap: rel(16),
    marginHorizontal: rel(16),
    padding: rel(INSET),
    borderRadius: rel(16),
    backgroundColor: 'white',
  },
  link: { gap: rel(14) },
  titleRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  title: { flexShrink: 1, fontSize: rel(20), color: baseColors.black },
  centred: { textAlign: 'center' },
  none: {
    fontSize: 12,
    textAlign: 'center',
    textTransform: 'uppercase',
    color: baseColors.darkgray,
  },
});
