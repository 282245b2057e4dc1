import { useDispatch } from '@/core/store/useDispatch';
import { unlessLeft } from '../../state/unlessLeft';
import { toItsEnd } from '../roads/toItsEnd';
import type { Road, Turn } from '../roads/Road';
import type { StepProps } from './StepProps';

/**
 * Returns a function that does what a press asks for, only one thing at a time, and shows the step
 * that follows. It stops when the viewer leaves the step, so that a late answer signs nobody in.
 */
export function useRoad(step: StepProps) {
  const dispatch = useDispatch();
  return async (road: Road): Promise<Turn> => {
    if (step.loading) return {};
    step.setLoading(true);
    step.setUnanswered(false);
    const run = unlessLeft(toItsEnd(road), step.watchStep());
    const turn = await dispatch(run).catch((): Turn => ({}));
    step.setLoading(false);
    if (turn.isUnanswered) step.setUnanswered(true);
    if (turn.secret !== undefined) step.saveSecret(turn.secret);
    if (turn.step !== undefined) step.goStep(turn.step);
    return turn;
  };
}
