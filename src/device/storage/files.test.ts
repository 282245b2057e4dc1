/*
 * Runs `files` against a played file system and a played network. After writes, moves and
 * downloads, also failed ones, the tests look at what can be read and at the list of all files,
 * where a temporary file left behind would show.
 */
import { allFiles, playedFiles } from '@/app/testing/phone/fileSystem';
import { phoneRests, takeNewPhone } from '@/app/testing/phone/phone';
import { pass } from '@/app/testing/waiting';
import { files } from './files';

const answers = new Map<string, string | ReadableStream | Error>();
global.fetch = async (address) => {
  // An address without an answer gets an empty text, and so the status 404.
  const answer = answers.get(String(address)) ?? '';
  if (answer instanceof Error) throw answer;
  return new Response(answer, { status: answer ? 200 : 404 });
};

beforeEach(() => {
  takeNewPhone();
  answers.clear();
});

test('a file stays, also in a folder that is new, and no temporary one does', async () => {
  answers.set('https://kvintora.example/en.json', 'downloaded');
  await files.write('a.json', 'old');
  await files.write('a.json', 'written');
  await files.download('https://kvintora.example/en.json', 'locales/en/en.json');
  await files.move('a.json', 'moved/å 1.json');
  expect(await files.read('moved/å 1.json')).toBe('written');
  expect(await files.read('locales/en/en.json')).toBe('downloaded');
  expect(await files.exists('a.json')).toBe(false);
  expect(allFiles()).toEqual([
    await files.address('locales/en/en.json'),
    await files.address('moved/å 1.json'),
  ]);
});

test('a failed download leaves the old file, and no half one', async () => {
  await files.write('a.json', 'old');
  answers.set('https://kvintora.example/lost', new Error('lost'));
  await expect(files.download('https://kvintora.example/lost', 'a.json')).rejects.toThrow();
  await expect(files.download('https://kvintora.example/404', 'a.json')).rejects.toThrow();
  playedFiles.isFull = true;
  // Text and bytes fail in different ways: for a text, `file.write` itself must throw, while for
  // bytes the size afterwards is compared with the length, here 3.
  for (const content of ['new', new Uint8Array(3)])
    await expect(files.write('a.json', content)).rejects.toThrow();
  expect(await files.read('a.json')).toBe('old');
  expect(allFiles()).toHaveLength(1);
});

test('a download may take long, but not stand still', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  const sources: ReadableStreamDefaultController[] = [];
  const [whole, half] = ['whole', 'half'].map((name) => {
    const stream = new ReadableStream({ start: (source) => void sources.push(source) });
    answers.set(`https://kvintora.example/${name}`, stream);
    return files.download(`https://kvintora.example/${name}`, name).catch(() => 'given up');
  });
  for (const part of ['1', '2', '3']) {
    sources.forEach((source) => source.enqueue(Buffer.from(part)));
    await phoneRests();
    await pass(20_000);
  }
  // Both downloads have now run for 60 seconds, with a part every 20. `half` gets nothing more, so
  // after the next 10 it has been silent for 30 seconds and is given up.
  sources[0].close();
  await whole;
  expect(await files.read('whole')).toBe('123');
  await pass(10_000);
  expect(await half).toBe('given up');
  expect(allFiles()).toEqual([await files.address('whole')]);
  jest.useRealTimers();
});

test('a file that several write at once is whole, and there for whoever reads it', async () => {
  await files.write('a.json', '1');
  const writing = ['2', '3', '4'].map((text) => files.write('a.json', text));
  let text = '';
  // Reads go on between the writes. Each must find one whole digit, not an empty or missing file,
  // until the last write is seen.
  while (text !== '4') expect((text = await files.read('a.json'))).toMatch(/^[1-4]$/);
  await Promise.all(writing);
});
