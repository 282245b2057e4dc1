import type { Shape } from '../shapes';
import type { Action, PlainAction } from './actions';

export interface Reducer<State> {
  (state: State | undefined, action: PlainAction): State;
  /** How a stored slice is read. */
  stored?: Shape;
  /**
   * What the app keeps of a slice that can't be read, and of every slice when it starts after two
   * crashes. By default nothing.
   */
  vital?: (state: State) => Partial<State>;
}

interface SliceReducer<State> extends Reducer<State> {
  /** Says how the actions of one creator change the state. */
  on<Data>(
    creator: { type: string; (...args: never): Action<Data> },
    change: (state: State, data: NoInfer<Data>) => State,
  ): SliceReducer<State>;
}

/**
 * Makes a reducer from its initial value. For an action that it doesn't know, it returns the same
 * object; every selector relies on that.
 *
 * A stored slice is completed from the initial value. It must then have a list or a record wherever
 * the initial value has one, or it starts anew. `stored` names what screens need below that, and
 * members that may be of several kinds. `vital` picks what can't be loaded again: the app keeps only
 * that of a slice that starts anew, and of each slice after two crashes in a row.
 */
export function reducerOf<State>(
  initial: State,
  stored?: Shape,
  vital?: Reducer<State>['vital'],
): SliceReducer<State> {
  const changes = new Map<string, (state: State, data: unknown) => State>();
  const reducer: SliceReducer<State> = (state = initial, { type, data }) => {
    const change = changes.get(type);
    return change ? change(state, data) : state;
  };
  reducer.stored = stored;
  reducer.vital = vital;
  reducer.on = ({ type }, change) => {
    if (changes.has(type)) throw new Error(`A reducer names "${type}" twice.`);
    // Only this creator makes actions of this type, so the data is of its type.
    changes.set(type, change as (state: State, data: unknown) => State);
    return reducer;
  };
  return reducer;
}
