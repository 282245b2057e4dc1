import type { Thunk } from '../store/actions';
import type { RootState } from '../store/RootState';
import { wayBegun, wayEnded } from './lifeActions';

export const isUnderWay = ({ life }: Pick<RootState, 'life'>, name: string): boolean =>
  life.underWay.includes(name);

/**
 * Makes a change, and keeps `names` in the store until it has ended. Meanwhile, no other change
 * with one of these names is made: `underWay` then resolves with `undefined`.
 */
export const underWay =
  <Result>(names: string[], change: Thunk<Promise<Result>>): Thunk<Promise<Result | undefined>> =>
  async (dispatch, getState) => {
    if (names.some((name) => isUnderWay(getState(), name))) return undefined;
    dispatch(wayBegun(names));
    try {
      return await dispatch(change);
    } finally {
      dispatch(wayEnded(names));
    }
  };
