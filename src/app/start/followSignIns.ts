import type { AppStore } from '@/core/store/globalStore';
import { membersOf } from '@/core/values/failures';
import { restart } from '@/device/system/restart';
import { browserTabs } from '@/device/system/browserTabs';
import type { Persistence } from '../store/persistence';

/**
 * In a browser the app may be open in several tabs, and each stores its whole state. So when somebody
 * signs out or in, a tab that still has another viewer starts anew with what is on the device.
 */
export function followSignIns(store: AppStore, persistence: Persistence): void {
  const viewer = () => {
    const { currentUserId, lastUserId } = store.getState().user;
    return currentUserId || lastUserId || '';
  };
  void persistence.restored.then(() => {
    let known = viewer();
    store.subscribe(() => {
      if (viewer() === known) return;
      known = viewer();
      void persistence.flush().then(() => browserTabs.tell({ viewer: known }));
    });
  });
  browserTabs.subscribe((report) => {
    const told = membersOf(report).viewer;
    if (typeof told !== 'string' || !viewer() || told === viewer()) return;
    persistence.end();
    void restart();
  });
}
