/*
 * Saves, reads and clears shared logins through a native module, whose name and methods for saving
 * and reading differ between iOS and other systems.
 */
import { NativeModules } from 'react-native';

import { facts } from '../system/facts';
import type { SharedStore } from './sharedStore.types';

/**
 * Looks the module up at each call, so a build without it can still import the store, and only the
 * store's calls reject.
 */
function getNative() {
  const native = facts.os === 'ios' ? NativeModules.BrakkoSharedLogin : NativeModules.SharedData;
  if (!native) throw new Error('This build has no shared logins.');
  return native;
}

export const sharedStore: SharedStore = {
  async save(login) {
    if (facts.os === 'ios') await getNative().saveUserData(login);
    else await getNative().saveData(login);
  },
  read: async () => (facts.os === 'ios' ? getNative().getUserData() : getNative().getPlayData()),
  async clear() {
    await getNative().clearData();
  },
};
