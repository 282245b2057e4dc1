import type { RootState } from './RootState';

/** An action as it travels: what happened in `type`, and what belongs to it in `data`. */
export interface PlainAction {
  type: string;
  data?: unknown;
}

declare const madeByCreator: unique symbol;

/** What a creator gives. The compiler lets nothing else be dispatched, save a thunk. */
export interface Action<Data = unknown> extends PlainAction {
  data: Data;
  [madeByCreator]: true;
}

export interface Creator<Args extends unknown[], Data> {
  (...args: Args): Action<Data>;
  type: string;
}

/** What a creator puts into its actions. */
export type DataOf<Made extends (...args: never) => Action> = ReturnType<Made>['data'];

/** Declares an action whose data, if it has any, is its creator's one argument. */
export function action<Data = void>(type: string): Creator<[data: Data], Data>;
/** Declares an action whose data is made of its creator's arguments. */
export function action<Args extends unknown[], Data>(
  type: string,
  dataOf: (...args: Args) => Data,
): Creator<Args, Data>;
export function action(type: string, dataOf = (...[data]: unknown[]) => data) {
  return Object.assign((...args: unknown[]) => ({ type, data: dataOf(...args) }), { type });
}

/** An action that does something and resolves with what came of it. */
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
/** Sent to every slice before a login brings its own votes and predictions. */
export const CLEAN_UP = action('CLEAN_UP');
/** Sent to every slice when the store begins to read what an earlier run has kept. */
export const PERSIST = action('persist/PERSIST');
/** Sent to every slice with what an earlier run has kept, to drop what held for that run alone. */
export const afterRestore = action('persist/AFTER_RESTORE');
