import type { IsCovered } from './useIsCovered.types';

// An open layer makes everything behind it inert (`useModality`).
export const useIsCovered: IsCovered = (view) => () =>
  !!(view.current as HTMLElement | null)?.closest('[inert]');
