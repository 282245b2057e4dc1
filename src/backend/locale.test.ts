/*
 * Runs `initLocale` and `selectedLng` against a fake locale service, and checks the listed
 * languages and the error texts that result. Each test begins with `startWith`, which returns the
 * requests sent so far and goes on collecting them.
 */
import { startFakeServices } from '@/app/testing/fakeServices';
import { playedFiles } from '@/app/testing/phone/fileSystem';
import { globalStore } from '@/core/store/globalStore';
import { errorText } from '@/core/texts/errorText';
import { wait } from '@/core/values/wait';
import { errorCheck } from './errorCheck';
import { initLocale, selectedLng } from './locale';

const english = { locale: 'en-GB', v: 1, name: 'English', iconUrl: '', short: 'en' };
const translation = { v: 1, messages: { errors: { invalid_code: 'Wrong code.' } } };

async function startWith(languages: object) {
  const sent = startFakeServices(({ url }) => ({
    body: url.includes('master') ? languages : { translation },
  }));
  await globalStore.dispatch(initLocale());
  // `initLocale` resolves before the download ends, so this waits until English has joined Swedish
  // in the store.
  while (globalStore.getState().locale.langs.length < 2) await wait(1);
  return sent;
}

// The service may send either form. Members that aren't language entries are left out, and don't
// make the whole list fail.
test.each([
  ['a record', { en: english, about: 'Languages' }],
  ['a list', [english, { name: 'Without a code' }]],
])('the languages come as %s', async (_, languages) => {
  await startWith(languages);
  expect(globalStore.getState().locale.langs).toMatchObject([
    { locale: 'se_sv' },
    { locale: 'en_gb' },
  ]);
});

test('an error that was read in English is Swedish again with the language', async () => {
  await startWith([english]);
  await globalStore.dispatch(selectedLng('en_gb'));
  await globalStore.dispatch(errorCheck(['INVALID_CODE', 'login', 'code']));
  expect(globalStore.getState().life.prompt?.mess).toBe('Wrong code.');
  await globalStore.dispatch(selectedLng('se_sv'));
  expect(errorText('INVALID_CODE')).toBe('Engångskoden är felaktig.');
});

test('a full device uses new texts all the same, and doesn’t download them again and again', async () => {
  playedFiles.isFull = true;
  const sent = await startWith([{ ...english, v: 2 }]);
  await globalStore.dispatch(selectedLng('en_gb'));
  expect(errorText('INVALID_CODE')).toBe('Wrong code.');
  await wait(3000);
  // One request for the list and one for the texts. If the failed write made `updateTexts` reject,
  // `keepAsking` would download both again.
  expect(sent).toHaveLength(2);
});
