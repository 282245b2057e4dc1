import { transformFileSync } from '@babel/core';

/** Expo's own code for phones, as the bundler translates it. */
function translated(): string {
  const file = require.resolve('expo/src/winter/runtime.native.ts');
  const caller = { name: 'metro', bundler: 'metro', platform: 'android', isNodeModule: true };
  return transformFileSync(file, { caller })?.code ?? '';
}

test('phones keep the fetch that notices when an answer breaks off', () => {
  const replaced: string[] = [];
  const module = () => ({
    installGlobal: (name: string) => replaced.push(name),
    installFormDataPatch() {},
    installAbortSignalPatch() {},
  });
  new Function('require', 'exports', translated())(module, {});
  expect(replaced).toContain('URL');
  expect(replaced).not.toContain('fetch');
});
