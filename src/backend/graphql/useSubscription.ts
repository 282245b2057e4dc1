import { useEffect, useEffectEvent, useRef } from 'react';

import type { Infer, Shape } from '@/core/shapes';
import { useAppSelector } from '@/core/store/useAppSelector';
import { liveToken } from '../user/currentUser';
import { createClient } from './createClient';
import type { Listener } from './openRealtime';
import type { Variables } from './sendOperation';

/**
 * Listens to live events while its screen is mounted, unless `variables` is null. The screen needs
 * no `RealTimeProvider`, which would mount it anew at each new token. Events may be missed while
 * the token changes, so the listener's `back` is called after that.
 */
export function useSubscription<Of extends Shape>(
  document: string,
  variables: Variables | null,
  listener: Listener<Infer<Of>>,
  shape: Of,
): void {
  const token = useAppSelector(liveToken);
  const asked = variables && JSON.stringify(variables);
  const next = useEffectEvent(listener.next);
  const back = useEffectEvent(() => listener.back?.());
  const hasListened = useRef(!!listener.hasGap);

  useEffect(() => {
    if (!token || !asked) return;
    const hasGap = hasListened.current;
    hasListened.current = true;
    const client = createClient(token);
    return client.subscribe(document, JSON.parse(asked), { next, back, hasGap }, shape);
  }, [token, document, asked, shape]);
}
