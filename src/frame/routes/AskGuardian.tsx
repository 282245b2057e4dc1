import { useLayoutEffect } from 'react';
import { useNavigate } from 'react-router';

import { getHistory } from '@/core/navigation/globalHistory';
import { useDispatch } from '@/core/store/useDispatch';
import { openMinorView } from '@/signin/parts/openMinorView';

/**
 * Shown in place of a screen that is closed to a child. It opens a screen that the child may see,
 * and over that the sheet that asks for a guardian. When the guardian agrees, the closed screen
 * opens.
 */
export function AskGuardian({ path }: { path: string }) {
  const dispatch = useDispatch();
  const navigate = useNavigate();
  useLayoutEffect(() => {
    // Of the account's pages, only the menu is open to a child.
    const open = path.startsWith('/account/') ? '/account/profile_select' : '/feed/init';
    void navigate(open, { replace: true });
    dispatch(openMinorView(() => void getHistory().navigate?.(path), true));
  }, [path, navigate, dispatch]);
  return null;
}
