import type { CompetitionDetails } from '@/lineup/state/getCompetition';
import type { MarkedPrediction } from '../state/records';
import { entryIn } from '../state/slots';

/**
 * What the square for one place of a prediction shows: the entry, and whether it was right. In a
 * result that was shared in a chat, only `result` names the entries.
 */
export function slotOf(
  { entries }: Pick<CompetitionDetails, 'entries'>,
  prediction: MarkedPrediction,
  place: number,
) {
  const { result } = prediction;
  const entryId = entryIn(prediction, place) || Number(result[place - 1]?.entry_id);
  return {
    pos: place,
    selected: entries.find(({ entry_id }) => entry_id === entryId),
    correct: result.some(({ entry_id, correct }) => correct && Number(entry_id) === entryId),
  };
}
