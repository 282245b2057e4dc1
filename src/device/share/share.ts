import { late } from '../late/late';
import type { Outcome, Shared } from './share.types';

const loadSheet = late(() => import('react-native-share'));

export const share = {
  /** Opens the share sheet. Resolves when it has closed, even if it was cancelled or failed. */
  async open(shared: Shared): Promise<Outcome> {
    try {
      await (await loadSheet()).default.open({ ...shared, failOnCancel: false });
    } catch {
      // The viewer sees that nothing was shared, and can try again.
    }
  },
};
