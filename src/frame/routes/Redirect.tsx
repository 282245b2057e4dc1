import { useLayoutEffect } from 'react';
import { useNavigate } from 'react-router';

/**
 * Replaces this path by another in the same commit. The router's own version waits until after the
 * paint, and would then replace whatever screen the viewer has reached meanwhile.
 */
export function Redirect({ to }: { to: string }) {
  const navigate = useNavigate();
  useLayoutEffect(() => void navigate(to, { replace: true }), [navigate, to]);
  return null;
}
