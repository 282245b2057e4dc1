import type { Thunk } from './actions';

/** Runs once the state has been restored: from there on requests may leave. */
export const getStaticData = (): Thunk => async () => undefined;
