import { useLayoutEffect } from 'react';
import { useNavigate } from 'react-router';

/**
 * Puts another place in the stead of this one, in the very commit that draws it. The router's own
 * waits until after the paint, and then replaces wherever the viewer has been led meanwhile.
 */
export function Redirect({ to }: { to: string }) {
  const navigate = useNavigate();
  useLayoutEffect(() => void navigate(to, { replace: true }), [navigate, to]);
  return null;
}
