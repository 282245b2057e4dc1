import { listen } from '../server/wire/listen';
import { bundlerPort, startBundler } from './dev/bundler';
import { forward } from './dev/forward';
import { keepBackend } from './dev/keepBackend';

/**
 * The app with fast refresh and the local backend, both at one address. A change of either shows at
 * once.
 */
async function develop(): Promise<number> {
  const isBelow = (path: string) => (base: string) => `${path}/`.startsWith(`${base}/`);
  const server = forward(async (path) => {
    const { port, paths } = await backend.running();
    if ([...paths, '/control'].some(isBelow(path))) return port;
    await bundler.isReady;
    return codePort;
  });
  const codePort = await bundlerPort();
  const port = await listen(server, Number(process.env.PORT ?? 4000));
  // Lets the page call the backend by another name than "localhost": a browser opens few
  // connections to one name, and the bundler may hold them all for long.
  process.env.EXPO_PUBLIC_PAGE_BACKEND ??= `http://127.0.0.1:${port}`;
  const backend = keepBackend(() => bundler.reload());
  const bundler = startBundler(codePort, process.argv.slice(2));
  const end = () => {
    backend.end();
    bundler.end();
  };
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, end);
  void Promise.all([backend.running(), bundler.isReady]).then(() =>
    console.log(`Kvintora is on air: http://localhost:${port}`),
  );
  return bundler.ended.finally(end);
}

develop().then(process.exit, (error: Error) => {
  console.error(error.message);
  process.exit(1);
});
