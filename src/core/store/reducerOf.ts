import type { Action } from './actions';

type Change<State> = (state: State, data: any, action: Action) => State;

/**
 * A reducer from its initial value and what each type of action changes. Any other action gives
 * back the very same state, on which every selector relies.
 */
export function reducerOf<State>(initial: State, changes: Record<string, Change<State>> = {}) {
  return (state: State = initial, action: Action): State => {
    const change = changes[action.type];
    return change ? change(state, action.data, action) : state;
  };
}
