import type { RootState } from './RootState';

export interface PlainAction {
  type: string;
  data?: unknown;
}

declare const madeByCreator: unique symbol;

/** What an action creator returns. The compiler lets only these and thunks be dispatched. */
export interface Action<Data = unknown> extends PlainAction {
  data: Data;
  [madeByCreator]: true;
}

export interface Creator<Args extends unknown[], Data> {
  (...args: Args): Action<Data>;
  type: string;
}

export type DataOf<Made extends (...args: never) => Action> = ReturnType<Made>['data'];

/** Declares an action. The creator's one argument, if it has any, is the data. */
export function action<Data = void>(type: string): Creator<[data: Data], Data>;
/** Declares an action whose data is computed from the creator's arguments. */
export function action<Args extends unknown[], Data>(
  type: string,
  dataOf: (...args: Args) => Data,
): Creator<Args, Data>;
export function action(type: string, dataOf = (...[data]: unknown[]) => data) {
  return Object.assign((...args: unknown[]) => ({ type, data: dataOf(...args) }), { type });
}

/** An action that runs code. `dispatch` returns its result. */
export type Thunk<Result = Promise<void>> = (
  dispatch: Dispatch,
  getState: () => RootState,
) => Result;

export interface Dispatch {
  <Result>(thunk: Thunk<Result>): Result;
  <Data>(action: Action<Data>): Action<Data>;
}

/** Sent to every slice when a user signs out. */
export const resetAll = action('resetAll');
/**
 * Sent to every slice at a login, to remove the stored votes and predictions: the login brings the
 * viewer's own. What the viewer hasn't sent yet stays.
 */
export const CLEAN_UP = action('CLEAN_UP');
/**
 * Sent to every slice before the stored state is read. To reset something after a restart, use
 * `afterRestore` instead: the stored state would replace what a slice changes now.
 */
export const PERSIST = action('persist/PERSIST');
/**
 * Sent to every slice once the stored state is back, so that each can remove what it no longer
 * needs. Brings the viewer's id, even if they are in the nether state.
 */
export const afterRestore = action<string | null>('persist/AFTER_RESTORE');
