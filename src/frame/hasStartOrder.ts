import type { RootState } from '@/core/rootReducer';

/** Whether it is published who sings when; before, there is nothing to vote for or to predict. */
export function hasStartOrder({ lineup }: Pick<RootState, 'lineup'>): boolean {
  const settings = lineup.seasonInfo?.settings as { startOrder?: unknown } | undefined;
  return !!settings?.startOrder;
}
