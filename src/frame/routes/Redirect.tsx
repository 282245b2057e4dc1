import { useLayoutEffect } from 'react';
import { useLocation, useNavigate } from 'react-router';

/**
 * Replaces this path by another in the same commit. The router's own version waits until after the
 * paint, and would then replace whatever screen the viewer has reached meanwhile.
 */
export function Redirect({ to }: { to: string }) {
  const navigate = useNavigate();
  // A link may lead here again before the other path is drawn, so redirect once for each visit.
  const { key } = useLocation();
  useLayoutEffect(() => void navigate(to, { replace: true }), [navigate, to, key]);
  return null;
}
