import { useStore } from 'react-redux';

import type { Dispatch } from './actions';

/** Dispatches actions and thunks. */
export const useDispatch = () => useStore().dispatch as Dispatch;
