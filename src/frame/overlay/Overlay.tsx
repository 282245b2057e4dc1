import { useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { OverlayLayer } from './OverlayLayer';

/** The one place for a view that covers the signed-in app; `openOverlay` fills it. */
export function Overlay() {
  const view = useAppSelector(({ life }) => life.overlay);
  // Each opened view is a new one, though it may be the same screen as the one before.
  const [shown, setShown] = useState({ view, number: 0 });
  if (shown.view !== view) setShown({ view, number: shown.number + 1 });
  return view && <OverlayLayer view={view} number={shown.number} />;
}
