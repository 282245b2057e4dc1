import { useDispatch } from '@/core/store/useDispatch';
import { unlessLeft } from '../../state/unlessLeft';
import { withRecovery } from '../stepActions/withRecovery';
import type { StepAction, StepResult } from '../stepActions/StepAction';
import type { StepProps } from './StepProps';

/**
 * Returns a function that runs the action of a press, and then shows the next step. While an action
 * runs, further presses do nothing. If the viewer leaves the step, the action stops, so that a late
 * answer signs nobody in.
 */
export function useStepAction(step: StepProps) {
  const dispatch = useDispatch();
  return async (action: StepAction): Promise<StepResult> => {
    if (step.loading) return {};
    step.setLoading(true);
    step.setUnanswered(false);
    const run = unlessLeft(withRecovery(action), step.watchStep());
    const result = await dispatch(run).catch((): StepResult => ({}));
    step.setLoading(false);
    if (result.isUnanswered) step.setUnanswered(true);
    if (result.secret !== undefined) step.saveSecret(result.secret);
    if (result.step !== undefined) step.goStep(result.step);
    return result;
  };
}
