import type { CodeFiles } from './codeFiles.types';

/** On a phone all code is there from the start. */
export const codeFiles: CodeFiles = {
  areAtHand: true,
  fetch: (importIt) => importIt(),

  // Expo puts the module into `_result` before its promise resolves. Using it at once saves a frame
  // in which only the background shows.
  atOnce<Module>(importIt: () => Promise<Module>) {
    const imported: Promise<Module> & { _result?: Module | Promise<Module> } = importIt();
    imported.catch(() => {});
    return imported._result instanceof Promise ? undefined : imported._result;
  },

  isMissing: () => false,
  lookForRelease: () => {},
  nextChance: (pause) => new Promise((resolve) => setTimeout(resolve, pause)),
  whenIdle: () => {},
};
