import { useLayoutEffect } from 'react';
import { useLocation, useNavigate } from 'react-router';

/**
 * Replaces this path by another before anything is painted. The router's own `Navigate` does so
 * after the paint, and would then replace whatever screen the viewer has reached meanwhile.
 */
export function Redirect({ to }: { to: string }) {
  const navigate = useNavigate();
  // If a link leads here again before the new page is drawn, this view is still mounted. `key`
  // differs for each visit, so the effect runs again.
  const { key } = useLocation();
  useLayoutEffect(() => void navigate(to, { replace: true }), [navigate, to, key]);
  return null;
}
