import type { AppStore } from '@/core/store/globalStore';
import { membersOf } from '@/core/values/failures';
import { restart } from '@/device/system/restart';
import { browserTabs } from '@/device/system/browserTabs';
import type { Persistence } from '../store/persistence';

/**
 * When somebody signs in or out in one tab of a browser, this restarts the app in the tabs that
 * still have another viewer. Each tab stores its whole state, so such a tab would overwrite that of
 * the new viewer.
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
