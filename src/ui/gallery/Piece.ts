import type { ReactNode } from 'react';

/** A piece of the kit or of a feature, for the gallery. */
export interface Piece {
  name: string;
  /** Draws the piece for a viewer group. Without one, for that of the signed-in viewer. */
  draw: (jury?: number) => ReactNode;
  /** Draws it once without a group, and once for each group. */
  inGroups?: boolean;
  /** Shows it on a dark background. */
  isDark?: boolean;
}
