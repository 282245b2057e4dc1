import { handDown } from '@/backend/handedDown';
import { logout } from '@/signin/state/session/logout';
import { revalidateTerms } from '@/signin/state/terms/revalidateTerms';
import type { Persistence } from './store/persistence';

/** Gives the low layers what they need of the high ones, before anything runs. */
export function wireLayers({ dispatchKept }: Persistence): void {
  handDown({ logout, revalidateTerms, dispatchKept });
}
