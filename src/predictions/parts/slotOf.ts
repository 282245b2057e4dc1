import type { CompetitionDetails } from '@/lineup/state/getCompetition';
import type { MarkedPrediction } from '../state/records';
import { entryIn } from '../state/slots';

/**
 * What the square of a place shows. A result that was shared in a chat has no picks: its entries
 * are found in `result`.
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
