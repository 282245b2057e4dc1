import type { PlainAction } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { rootReducer } from '../store/rootReducer';

/** The state of a new device after these actions. */
export const stateAfter = (...actions: PlainAction[]): RootState =>
  actions.reduce<RootState>(rootReducer, rootReducer(undefined, { type: 'start' }));
