import { useEffect } from 'react';

import { getContentType, TrackView } from '@/backend/accounts/tracking';

/** Tells the usage tracking that one of the account's screens has been opened. */
export function useAccountView(): void {
  useEffect(() => TrackView('konto', getContentType('my-account')), []);
}
