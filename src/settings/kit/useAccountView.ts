import { useEffect } from 'react';

import { getContentType, TrackView } from '@/backend/accounts/tracking';

/** Reports to the usage tracking that a screen of the account was opened. */
export function useAccountView(): void {
  useEffect(() => TrackView('konto', getContentType('my-account')), []);
}
