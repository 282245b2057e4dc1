import { useDispatch } from '@/core/store/useDispatch';
import { unlessLeft } from '../../state/unlessLeft';
import type { Road, Turn } from '../roads/Road';
import type { StepProps } from './StepProps';

/**
 * Runs the function for a press, only one at a time in the whole sheet, and shows the step that it
 * leads to. It ends when the viewer leaves the step, so that a late answer signs nobody in.
 */
export function useRoad({ goStep, watchStep, loading, setLoading, saveSecret }: StepProps) {
  const dispatch = useDispatch();
  return async (road: Road): Promise<Turn> => {
    if (loading) return {};
    setLoading(true);
    const turn = await dispatch(unlessLeft(road, watchStep())).catch((): Turn => ({}));
    setLoading(false);
    if (turn.secret !== undefined) saveSecret(turn.secret);
    if (turn.step !== undefined) goStep(turn.step);
    return turn;
  };
}
