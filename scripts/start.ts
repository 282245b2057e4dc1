import { startBackend } from '../server/start';
import { tryPort } from '../server/wire/listen';
import { exportApp, WEB_FOLDER } from './exportApp';
import { tellCode } from './tellCode';

async function start(): Promise<void> {
  const port = Number(process.env.PORT ?? 4000);
  // Whoever must choose another port should hear it before the build, which takes minutes.
  await tryPort(port);
  await exportApp('web', WEB_FOLDER);
  const { address } = await startBackend({
    port,
    page: WEB_FOLDER,
    onSent: tellCode,
  });
  console.log(`Kvintora is on air: ${address}`);
}

start().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
