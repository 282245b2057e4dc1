import type { Shape } from '../shapes';
import type { Action, PlainAction } from './actions';

export interface Reducer<State> {
  (state: State | undefined, action: PlainAction): State;
  /** What a stored slice has to fit to be restored. */
  stored?: Shape;
}

interface SliceReducer<State> extends Reducer<State> {
  /** Adds what the actions of one creator change. */
  on<Data>(
    creator: { type: string; (...args: never): Action<Data> },
    change: (state: State, data: NoInfer<Data>) => State,
  ): SliceReducer<State>;
}

/**
 * A reducer from its initial value. An action that it doesn't name gives back the very same state,
 * on which every selector relies.
 *
 * A stored slice comes back whole or not at all. It needs a list or a record wherever the initial
 * value has one; `stored` names what screens rely on below that, and members that vary in kind.
 */
export function reducerOf<State>(initial: State, stored?: Shape): SliceReducer<State> {
  const changes = new Map<string, (state: State, data: unknown) => State>();
  const reducer: SliceReducer<State> = (state = initial, { type, data }) => {
    const change = changes.get(type);
    return change ? change(state, data) : state;
  };
  reducer.stored = stored;
  reducer.on = ({ type }, change) => {
    if (changes.has(type)) throw new Error(`A reducer names "${type}" twice.`);
    // Whatever has this type comes from this creator, and so has its data.
    changes.set(type, change as (state: State, data: unknown) => State);
    return reducer;
  };
  return reducer;
}
