import type { CodeFiles } from './codeFiles.types';

/** A phone has all of its code with it. */
export const codeFiles: CodeFiles = {
  areAtHand: true,
  fetch: (importIt) => importIt(),

  // Expo's promise tells its result beforehand, which spares a screen one frame of background.
  atOnce<Module>(importIt: () => Promise<Module>) {
    const imported: Promise<Module> & { _result?: Module | Promise<Module> } = importIt();
    imported.catch(() => {});
    return imported._result instanceof Promise ? undefined : imported._result;
  },

  isMissing: () => false,
  nextChance: (pause) => new Promise((resolve) => setTimeout(resolve, pause)),
  whenIdle: () => {},
};
