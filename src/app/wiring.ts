import { handDown } from '@/backend/handedDown';
import { logout } from '@/signin/state/session/logout';
import { oweLogin } from '@/signin/state/session/startLogin';
import { revalidateTerms } from '@/signin/state/terms/revalidateTerms';
import type { Persistence } from './store/persistence';
import { keepTokens, storedTokens } from './store/storedRecord';

/** Passes functions of the higher layers down to the lower ones, before anything runs. */
export function wireLayers({ dispatchKept }: Persistence): void {
  handDown({ logout, oweLogin, revalidateTerms, dispatchKept, keepTokens, storedTokens });
}
