import type { ViewProps } from 'react-native';

import { ios } from '@/core/platform';

/**
 * Gives a view that is drawn, not written, a name for screen readers. Inside a control, the name is
 * read with the rest of it.
 *
 * An iPhone finds only `accessible` views, but Android leaves them out of the control around them.
 * Android also reads the texts in the view, so hide those with `aria-hidden`. And without
 * `collapsable={false}`, React Native may leave out the view, and its name too.
 */
export const namedDrawing = (name: string): ViewProps => ({
  accessible: ios,
  collapsable: false,
  role: 'img',
  'aria-label': name,
});
