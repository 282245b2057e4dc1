/*
 * Types `useSelector` with `RootState`, so that selectors needn't annotate their state.
 */
import { useSelector } from 'react-redux';

import type { RootState } from './RootState';

export const useAppSelector = useSelector.withTypes<RootState>();
