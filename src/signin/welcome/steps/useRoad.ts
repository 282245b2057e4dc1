import { useDispatch } from '@/core/store/useDispatch';
import type { Road, Turn } from '../roads/Road';
import type { StepProps } from './StepProps';

/**
 * Runs the function for a press, only one at a time in the whole sheet, and shows the step that it
 * leads to.
 */
export function useRoad({ goStep, loading, setLoading, saveSecret }: StepProps) {
  const dispatch = useDispatch();
  return async (road: Road): Promise<Turn> => {
    if (loading) return {};
    setLoading(true);
    const turn = await dispatch(road).catch((): Turn => ({}));
    setLoading(false);
    if (turn.secret !== undefined) saveSecret(turn.secret);
    if (turn.step !== undefined) goStep(turn.step);
    return turn;
  };
}
