/*
 * Starts the backend with a small made-up page in a temporary folder, and checks which addresses
 * get the page, a file or a refusal, and how long a browser may keep each.
 */
import { mkdtempSync, mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { startBackend } from '../start';
import { testApp } from '../testApp';

const folder = mkdtempSync(join(tmpdir(), 'page-'));
/**
 * Only a digest of at least 20 hex digits makes a file lasting; this one has 32.
 */
const hashed = '_expo/static/js/web/index-0123456789abcdef0123456789abcdef.js';
mkdirSync(join(folder, '_expo/static/js/web'), { recursive: true });
writeFileSync(join(folder, 'index.html'), '<title>Kvintora</title>');
writeFileSync(join(folder, hashed), 'let a;');

const app = testApp({ page: folder });
afterAll(() => rmSync(folder, { recursive: true }));

// A path without an extension gets `index.html`, while a missing script gets 404. The last three
// rows have no extension either, but must not get the page.
it.each([
  ['/', 200, 'text/html', 'no-store'],
  ['/?os=ios&notch', 200, 'text/html', 'no-store'],
  ['/nowhere/at-all', 200, 'text/html', 'no-store'],
  [`/${hashed}`, 200, 'text/javascript', 'public, max-age=31536000, immutable'],
  ['/_expo/static/js/web/index-gone.js', 404, 'application/json', 'no-store'],
  ['/static/nothing', 404, 'application/json', 'no-store'],
  ['/vote/start', 404, 'application/json', 'no-store'],
  ['/quiz', 404, 'application/json', 'no-store'],
])('answers %s with %i', async (path, status, type, caching) => {
  const response = await fetch(app.address() + path);
  expect(response.status).toBe(status);
  expect(response.headers.get('content-type')).toContain(type);
  expect(response.headers.get('cache-control')).toBe(caching);
});

it('says in one line that a port is taken', async () => {
  // The running app already holds this port, so a second start has to fail.
  const port = Number(new URL(app.address()).port);
  await expect(startBackend({ port })).rejects.toThrow(
    new Error(`Port ${port} is in use. Choose another with PORT=…`),
  );
});
