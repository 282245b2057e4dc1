import { startBackend } from '../server/start';
import { exportApp, WEB_FOLDER } from './exportApp';
import { tellCode } from './tellCode';

async function start(): Promise<void> {
  await exportApp('web', WEB_FOLDER);
  const { address } = await startBackend({
    port: Number(process.env.PORT ?? 4000),
    page: WEB_FOLDER,
    onSent: tellCode,
  });
  console.log(`Kvintora is on air: ${address}`);
}

start().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
