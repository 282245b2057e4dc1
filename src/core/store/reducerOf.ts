import type { Shape } from '../shapes';
import type { Action, PlainAction } from './actions';

export interface Reducer<State> {
  (state: State | undefined, action: PlainAction): State;
  /** The shape that a stored slice must have. Otherwise it counts as damaged. */
  stored?: Shape;
  /**
   * Picks the part of a slice that is kept even if the slice is damaged. After two crashes in a
   * row, the app keeps only this part of every slice. By default that is nothing.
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
 * Makes a reducer from its initial value. For an action that it doesn't know, the reducer returns
 * the same object; every selector relies on that.
 *
 * After a restart, the stored slice is read again. Members that it lacks get their initial values.
 * If the initial value has a list or a record where the stored slice has something else, the slice
 * counts as damaged. Then it starts anew, and keeps only its `vital` part.
 *
 * `stored` describes the members that need a check of their own. Some have contents on which
 * screens rely. Others may have another type than their initial value, such as a record in place of
 * an empty list. `vital` picks what no service could give back, such as hearts that haven't been
 * sent.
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
    // Only one creator makes actions with this `type`, so their data is what `change` expects.
    changes.set(type, change as (state: State, data: unknown) => State);
    return reducer;
  };
  return reducer;
}
