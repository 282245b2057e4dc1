import type { RootState } from '@/core/store/RootState';

/** The entry on stage, which the contest may also tell as a text; 0 for none. */
export const onStageEntry = ({ app }: Pick<RootState, 'app'>): number =>
  Number(app.state.current.onStage) || 0;
