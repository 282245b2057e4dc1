import { late } from '../late/late';
import type { Shared } from './share.types';

const loadSheet = late(() => import('react-native-share'));

export const share = {
  /** Opens the share sheet. Resolves when it is gone, also when it was cancelled or has failed. */
  async open(shared: Shared): Promise<void> {
    try {
      await (await loadSheet()).default.open({ ...shared, failOnCancel: false });
    } catch {
      // The viewer has seen that nothing was shared, and may try again.
    }
  },
};
