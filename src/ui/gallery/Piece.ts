import type { ReactNode } from 'react';

/** One piece of the kit or of a feature, as the gallery shows it. */
export interface Piece {
  name: string;
  /** Given a viewer group, the piece is drawn for it; without one, for the signed-in viewer's. */
  draw: (jury?: number) => ReactNode;
  /** Is drawn once without a group and once for each. */
  inGroups?: boolean;
  /** Stands on dark ground. */
  isDark?: boolean;
}
