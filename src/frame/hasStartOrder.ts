import type { RootState } from '@/core/store/RootState';

/** Whether the start order is published. Before that nobody can vote or predict. */
export const hasStartOrder = ({ lineup }: Pick<RootState, 'lineup'>): boolean =>
  !!lineup.seasonInfo?.settings?.startOrder;
