/*
 * Runs the code of two packages as Babel translates it for Android, each in a `Function` whose
 * parameters hide the real globals. This shows which globals Expo replaces, and whether the fetch
 * built on `XMLHttpRequest` can do without timers.
 */
import { transformFileSync } from '@babel/core';

/** The code of a package, as the bundler translates it for phones. */
function translated(module: string): string {
  const file = require.resolve(module);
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
  // Every `require` in the code returns the same object, whose `installGlobal` only notes the
  // name.
  new Function('require', 'exports', translated('expo/src/winter/runtime.native.ts'))(module, {});
  expect(replaced).toContain('URL');
  expect(replaced).not.toContain('fetch');
});

test('an answer arrives although the app has left the front, where Android stops its timers', async () => {
  class PhoneRequest {
    status = 200;
    responseText = 'ok';
    onload = () => {};
    open() {}
    getAllResponseHeaders = () => '';
    send = () => void setImmediate(() => this.onload());
  }
  const phone: { fetch?: typeof fetch } = {};
  const names = ['globalThis', 'XMLHttpRequest', 'setTimeout', 'exports', 'module'];
  // Never calls back, like a stopped timer. If the answer waited for one, the test would run into
  // its time limit.
  const stopped = () => {};
  new Function(...names, translated('whatwg-fetch'))(phone, PhoneRequest, stopped);
  const answer = await phone.fetch!('https://vote.example/set');
  expect(await answer.text()).toBe('ok');
}, 5000);
