import type { RootState } from '@/core/store/RootState';
import { hasStartOrder } from '../hasStartOrder';

/** Whether the vote screen has anything to offer. A competition that isn't known yet may have. */
export function canVote({ app, lineup }: Pick<RootState, 'app' | 'lineup'>): boolean {
  const { live, competitionNr } = app.state.current;
  if (!live || !hasStartOrder({ lineup }) || competitionNr === 0) return false;
  const current = lineup.competitions.find((one) => one.competition_id === competitionNr);
  return current?.appVoting !== 0;
}
