import { requestTerms } from '@/backend/accounts/accountClient';
import { requestKvintoTerms } from '@/backend/http/requests';
import { setKvintoTerms, setTerms } from '@/core/contest/appActions';
import { termsFile, type TermsBlock } from '@/core/contest/appFiles';
import { globalStore } from '@/core/store/globalStore';
import type { RootState } from '@/core/store/RootState';
import { meaningOf } from '@/core/values/failures';

const isHeld = (version: number, content: TermsBlock[]) => !!version && content?.length > 0;

/** Whether the device has the contest's terms from an earlier run. */
export const hasTerms = ({ termsKvintoVersion, termsKvintoContent }: RootState['app']): boolean =>
  isHeld(termsKvintoVersion, termsKvintoContent);

/** A failure as `errorCheck` takes it: its name, and where it has happened. */
const missing = (terms: string) => [terms, 'staticActions', 'getTerms'];

/**
 * Loads the terms of the account and of the contest. If that fails, the stored ones are enough.
 * Rejects only if the device has no stored terms of the contest.
 */
export async function getTerms(): Promise<void> {
  const { app } = globalStore.getState();
  try {
    const tavo = await requestTerms();
    if (tavo?.version) globalStore.dispatch(setTerms({ tavo }));
    else if (!isHeld(app.termsVersion, app.termsContent)) throw missing('NO_TAVO_TERMS');

    const file = await requestKvintoTerms(termsFile).catch((failure) => {
      throw meaningOf(failure) === 'noAnswer' ? failure : missing('NO_KVINTO_TERMS');
    });
    globalStore.dispatch(setKvintoTerms(file));
  } catch (failure) {
    if (!hasTerms(app)) throw failure;
  }
}
