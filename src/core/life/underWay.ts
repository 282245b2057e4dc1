import type { Thunk } from '../store/actions';
import type { RootState } from '../store/RootState';
import { wayBegun, wayEnded } from './lifeActions';

export const isUnderWay = ({ life }: Pick<RootState, 'life'>, name: string): boolean =>
  life.underWay.includes(name);

/**
 * Notes the names of a change until it has ended, also if the viewer goes to another screen. Until
 * then, a second change with one of these names isn't made, and resolves with `undefined`.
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
