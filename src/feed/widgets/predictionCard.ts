import { calculateTimeRemaining, timestamp } from '@/core/dates';
import type { RootState } from '@/core/store/RootState';
import { getUserResult, isOpen } from '@/predictions/state/selectors';

/**
 * The competition on the card: the current one or, if it can't be predicted, the last one before it
 * that could. `resultsOf` is the id of the competition for which `FeedWidgets` loads the viewer's
 * result.
 */
function predicted({ lineup: { competitions }, app }: RootState) {
  const { competitionNr, predictionResults = 0 } = app.state.current;
  const place = competitions.findIndex(({ competition_id }) => competition_id === competitionNr);
  const competition = competitions
    .slice(0, place + 1)
    .findLast((one) => one.predictionsAvailable > 0);
  const isEarlier = competition && competition.competition_id !== competitionNr;
  return { competition, resultsOf: isEarlier ? competition.competition_id : predictionResults };
}

/**
 * What the prediction card shows. It has no nested objects, so that `shallowEqual` can tell whether
 * anything has changed.
 */
export function predictionCard(state: RootState) {
  const { competition, resultsOf } = predicted(state);
  const cid = competition?.competition_id ?? NaN;
  const deadline = timestamp(competition?.tippaDeadline ?? '') / 1000;
  const { result, orderscore } = getUserResult(state, cid);
  const hasResult = resultsOf === cid;
  const hasNews = hasResult ? result.length > 0 : deadline > 0;
  return {
    isShown: hasNews && competition?.predictionsAvailable === 1,
    label: competition?.name,
    /** In seconds since the epoch. */
    deadline,
    isOpen: isOpen(state, cid),
    hasResult,
    correct: result.filter((mark) => mark.correct).length,
    score: Math.floor(Number(orderscore)) || 0,
    resultsOf,
  };
}

export type PredictionCard = ReturnType<typeof predictionCard>;

/**
 * The time until the deadline, such as "3 h 20 min". null if it is twelve hours or more, '' in the
 * last minute and after the deadline.
 */
export function reminderTime(deadline: number): string | null {
  const { d, h, m } = calculateTimeRemaining(deadline, true);
  if (d > 0 || h > 11) return null;
  return [h > 0 && `${h} h`, m > 0 && `${m} min`].filter(Boolean).join(' ');
}
