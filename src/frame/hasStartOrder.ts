import type { RootState } from '@/core/store/RootState';

/** Whether it is published who sings when; before, there is nothing to vote for or to predict. */
export const hasStartOrder = ({ lineup }: Pick<RootState, 'lineup'>): boolean =>
  !!lineup.seasonInfo?.settings?.startOrder;
