import { createContext, use, useEffect } from 'react';

/**
 * What the viewer is using in the rows of a list, such as a clip that plays. `useHoldsPlace` adds
 * an empty object for each.
 */
export const InUse = createContext(new Set<object>());

/**
 * While somebody uses something in a row of a list, such as a clip that plays, the row stays where
 * it is, whatever comes above it.
 */
export function useHoldsPlace(isInUse: boolean): void {
  const rows = use(InUse);
  useEffect(() => {
    if (!isInUse) return;
    const row = {};
    rows.add(row);
    return () => void rows.delete(row);
  }, [isInUse, rows]);
}
