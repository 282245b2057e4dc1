import type { ReactNode } from 'react';

/** A piece of the kit or of a feature, for the gallery. */
export interface Piece {
  name: string;
  /**
   * Draws the piece in the colours of the viewer group `jury`, or else of the viewer's own group.
   */
  draw: (jury?: number) => ReactNode;
  /** Draws it in the viewer's own colours, and then in those of each group. */
  inGroups?: boolean;
  isDark?: boolean;
}
