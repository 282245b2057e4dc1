import { useStore } from 'react-redux';

import type { Dispatch } from './actions';

/** Sends actions, plain ones and thunks. */
export const useDispatch = () => useStore().dispatch as Dispatch;
