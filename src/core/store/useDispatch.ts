/*
 * Casts the provided store's `dispatch`, so that components can dispatch thunks too.
 */
import { useStore } from 'react-redux';

import type { Dispatch } from './actions';

export const useDispatch = () => useStore().dispatch as Dispatch;
