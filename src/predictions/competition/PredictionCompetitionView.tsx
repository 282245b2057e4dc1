/*
 * Shows one competition in the prediction tab, from the first pick to the marked result. The outer
 * view settles whether there is anything to predict and otherwise shows a notice. `Tipping` then
 * derives a few counts and flags from the store, and these decide which status lines, headings and
 * share buttons appear. A press on a square opens the chooser, whose pick comes back through the
 * store as a new prediction.
 */
import { useCallback, useEffect, useEffectEvent } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { isPhone, rel, width } from '@/core/deviceMetrics';
import { DEFAULTS } from '@/core/settings/defaults';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { isSequential } from '@/core/values/collections';
import type { CompetitionDetails } from '@/lineup/state/getCompetition';
import { checkForAchievements } from '@/rewards/state/achievements';
import { baseColors, centred } from '@/ui/colorStyles';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { CompetitionLayout } from '../parts/CompetitionLayout';
import { PredictionItem } from '../parts/PredictionItem';
import { PredictionTimeRemaining } from '../parts/PredictionTimeRemaining';
import { Score } from '../parts/Score';
import { slotOf } from '../parts/slotOf';
import { StatusLine, statusText } from '../parts/StatusLine';
import { useOwnResult } from '../parts/useResults';
import { ShareButton } from '../share/ShareButton';
import { isScored as isJudged } from '../state/cardCompetitions';
import {
  getPredictedCompetition,
  getRegisteredPrediction,
  getUserResult,
  haveResults,
  isBeingSent,
} from '../state/selectors';
import { correctCount, entryIn, picksOf, pointsOf, slotCount } from '../state/slots';
import { openChooser } from './PredictionArtistList';
import { PredictionProgress } from './PredictionProgress';

/**
 * Both the card and the layout inside it take this width, so they have to change together. On a
 * phone it is the full width less the two side margins. Elsewhere it starts from 85%: a width of
 * 1000 gives 850 less the margins.
 */
const CARD_WIDTH = (isPhone ? width : 0.85 * width) - 2 * rel(16);

/** The tab in which viewers predict one competition. Later it shows what they got right. */
export function PredictionCompetitionView({ cid }: { cid: number }) {
  const t = useTexts();
  const navigate = useNavigate();
  const competition = useAppSelector((state) => getPredictedCompetition(state, cid));
  const isDecided = useAppSelector((state) => haveResults(state, cid));

  // Keeps the address in step with the competition shown. `replace` keeps a change of competition
  // from adding a step to the history. As an effect event it can use the latest `navigate` without
  // making the effect below run again.
  const nameInAddress = useEffectEvent(() => navigate(`/prediction/${cid}`, { replace: true }));
  useEffect(() => void nameInAddress(), [cid]);

  // Also covers a competition that the selector doesn't find, so the code below can rely on having
  // one.
  if (!competition?.predictionsAvailable) {
    const text = t(
      'prediction.add.no_prediction_possible',
      'Det går bara att tippa i deltävlingarna och i finalen',
    );
    return <Notice text={text} />;
  }
  const { predictionOpen, entries, participants } = competition;
  // Predictions are closed, there are no results, and the start field is incomplete, as with 5
  // entries for 7 participants. Once predictions open or results exist, the competition is shown
  // even if entries are missing.
  if (!predictionOpen && !isDecided && entries.length < participants) {
    const text = t('messages.messages.waiting_startfield', DEFAULTS.messages.WAITING_STARTFIELD);
    return <Notice text={text} />;
  }
  return <Tipping competition={competition} isDecided={isDecided} />;
}

const Notice = ({ text }: { text: string }) => (
  <View style={styles.notice}>
    <B role="heading" style={[styles.heading, styles.capitals]}>
      {text}
    </B>
  </View>
);

/**
 * A component of its own because its hooks need a competition. Called after the early returns
 * above, they would break React's rule that hooks run in the same order at each render.
 */
function Tipping({
  competition,
  isDecided,
}: {
  competition: CompetitionDetails;
  isDecided: boolean;
}) {
  const { competitionId: cid, predictionOpen: isOpen } = competition;
  const dispatch = useDispatch();
  const t = useTexts('prediction');
  const prediction = useAppSelector((state) => getUserResult(state, cid));
  // The id is passed on only once the competition counts as judged; until then the hook gets
  // undefined. `isJudged` comes from the store, unlike the local `isScored`, which also depends on
  // the viewer's own marks.
  useOwnResult(useAppSelector((state) => (isJudged(state, cid) ? cid : undefined)));
  const isSending = useAppSelector((state) => isBeingSent(state, cid));
  // Compared with `prediction` place by place further down, so that while sending, only the
  // squares that differ from the registered prediction are drawn as being sent.
  const registered = useAppSelector((state) => getRegisteredPrediction(state, cid));
  const includeCountry = useAppSelector(
    ({ lineup }) => !!lineup.seasonInfo.settings?.includeCountry,
  );
  const onClickPosition = useCallback(
    (place: number) => dispatch(openChooser(cid, place)),
    [dispatch, cid],
  );

  const slots = slotCount(competition);
  // Empty places are false in `picksOf`, so the filter leaves the filled ones.
  const filled = picksOf(prediction, competition).filter(Boolean).length;
  const marks = prediction.result.length;
  const correct = correctCount(prediction);
  // Once there are marks, their number counts instead of the filled places. With 7 slots, 6 picks
  // and no marks are incomplete; 7 marks are complete whatever `filled` is. The test for `slots >
  // 0` keeps a competition without slots from being complete at 0 of 0.
  const isComplete = slots > 0 && (marks || filled) === slots;
  const isScored = !isOpen && isDecided && marks > 0 && isComplete;
  // Can't be true together with `isScored`, which needs both results and marks. If results exist
  // but the viewer picked nothing, this is true and `isComplete` false, so the line about the lock
  // and the one about the missing prediction both show.
  const isWaiting = !isOpen && (!isDecided || !marks);
  const digit = isSequential(competition.positions);

  // Without marks there is nothing to check, and the early return also keeps 0 correct of 0 slots
  // from matching. With 7 slots, 7 marks of which 5 are correct trigger the second check alone; 7
  // correct ones trigger both. The dependencies are numbers apart from `dispatch`, so a new
  // prediction object with the same counts doesn't repeat the checks.
  useEffect(() => {
    if (!marks) return;
    if (correct === slots) void dispatch(checkForAchievements({}, 'wootprediction'));
    if (marks === slots) void dispatch(checkForAchievements({ cid }, 'prediction'));
  }, [dispatch, cid, marks, correct, slots]);

  // While predictions are open and undecided, the instructions give way to the progress bar at the
  // first pick. Sharing the prediction needs a complete one that has no marks and isn't being
  // sent. Sharing the results needs marks and closed predictions, so the two buttons never show
  // together.
  return (
    <ScrollView
      tabIndex={0}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.page}
    >
      {isOpen && !isDecided && <PredictionTimeRemaining competition={competition} />}
      {isWaiting && (
        <StatusLine locked text={t('start_competition.closed', 'Tippningen är nu låst!')} />
      )}
      {isScored && <StatusLine text={t('add.result_complete', 'Vi har ett...')} />}
      {!isOpen && isDecided && !isComplete && (
        <StatusLine text={t('start_competition.no_prediction', 'Du lade tyvärr ingen tippning')} />
      )}
      <View style={styles.card}>
        {isOpen && !isDecided && !filled && <Instructions />}
        {isOpen && filled > 0 && (
          <PredictionProgress progress={filled} target={slots} isSending={isSending} />
        )}
        {isWaiting && isComplete && !isSending && (
          <B style={styles.heading}>
            {isDecided ? t('add.waiting', 'Väntar på rättning') : t('add.good_luck', 'Lycka till')}
          </B>
        )}
        {isScored && (
          <View style={styles.result}>
            <B style={styles.heading}>{t('add.result', 'Resultat')}</B>
            <Score correct={correct} points={pointsOf(prediction)} size={rel(22)} />
          </View>
        )}
        <CompetitionLayout
          competition={competition}
          width={CARD_WIDTH}
          square={(place, side) => (
            <PredictionItem
              {...slotOf(competition, prediction, place)}
              {...{ side, digit, includeCountry, onClickPosition }}
              active={isOpen}
              isSending={isSending && entryIn(prediction, place) !== entryIn(registered, place)}
            />
          )}
        />
      </View>
      {isOpen && filled > 0 && filled < slots && (
        <Text style={statusText}>
          {t(
            'add.finished_before',
            'Din tippning sparas om du blir\nklar innan röstningen är avslutad.',
          )}
        </Text>
      )}
      {isComplete && !marks && !isSending && <ShareButton cid={cid} type="prediction" />}
      {isComplete && marks > 0 && !isOpen && <ShareButton cid={cid} type="predictionResults" />}
    </ScrollView>
  );
}

/** As high as the progress bar that takes its place after the first pick, so that nothing moves. */
function Instructions() {
  const t = useTexts('prediction.add');
  return (
    <StatusLine text={t('instructions', 'Tryck på')}>
      <View accessible role="img" aria-label="plus" style={styles.plus}>
        <Theme.Icon name="plus" size={12} />
      </View>
      <Text style={statusText}>{t('instructions_2', 'för att tippa')}</Text>
    </StatusLine>
  );
}

const styles = StyleSheet.create({
  notice: { ...centred, flex: 1, padding: 30 },
  heading: { fontSize: rel(22), textAlign: 'center', color: baseColors.black },
  capitals: { textTransform: 'uppercase' },
  page: { alignItems: 'center', gap: rel(14), paddingTop: rel(14), paddingBottom: 80 },
  card: {
    width: CARD_WIDTH,
    gap: rel(16),
    paddingVertical: rel(16),
    borderRadius: rel(16),
    backgroundColor: 'white',
  },
  result: { ...centred, flexDirection: 'row', gap: rel(16) },
  plus: {
    ...centred,
    width: 24,
    height: 24,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '#D5D8DF',
  },
});
