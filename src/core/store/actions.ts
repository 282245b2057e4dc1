import type { RootState } from '@/app/store/rootReducer';

/** A plain action tells what happened in `type`, and what belongs to it in `data`. */
export interface Action<Data = any> {
  type: string;
  data?: Data;
  [besideData: string]: any;
}

export interface Dispatch {
  <Result>(thunk: Thunk<Result>): Result;
  <A extends Action>(action: A): A;
}

/** An action that does something and resolves with what came of it. */
export type Thunk<Result = Promise<void>> = (
  dispatch: Dispatch,
  getState: () => RootState,
) => Result;

/** Sent to every slice when a user signs out. */
export const RESET_ALL = 'resetAll';
/** Sent to every slice before a login brings its own votes and predictions. */
export const CLEAN_UP = 'CLEAN_UP';
/** Sent to every slice when the store begins to read what an earlier run has kept. */
export const PERSIST = 'persist/PERSIST';
