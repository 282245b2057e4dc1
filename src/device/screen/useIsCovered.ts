/*
 * Checks on demand for open layers outside the view's surroundings.
 */
import { useContext } from 'react';

import { openLayers, Surroundings } from './openLayers';
import type { IsCovered } from './useIsCovered.types';

export const useIsCovered: IsCovered = () => {
  const around = useContext(Surroundings).at(-1);
  // Without a surrounding id, the answer is always false.
  return () => around !== undefined && openLayers.isAnyOutside(around);
};
