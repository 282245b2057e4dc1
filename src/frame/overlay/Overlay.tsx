import { useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { OverlayLayer } from './OverlayLayer';

/** Shows the view that `openOverlay` puts over the app. There is only one at a time. */
export function Overlay() {
  const view = useAppSelector(({ life }) => life.overlay);
  // Each opened view is mounted anew, even if it is the same screen as before.
  const [shown, setShown] = useState({ view, number: 0 });
  if (shown.view !== view) setShown({ view, number: shown.number + 1 });
  return view && <OverlayLayer view={view} number={shown.number} />;
}
