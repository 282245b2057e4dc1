import { startBackend } from '../server/start';
import { bin, run } from './run';
import { tellCode } from './tellCode';

/** The app with fast refresh, beside the same local backend as `npm start`. */
async function develop(): Promise<number> {
  const { address } = await startBackend({
    port: Number(process.env.PORT ?? 4000),
    onSent: tellCode,
  });
  console.log(`The local backend is on air: ${address}`);
  const env = { EXPO_PUBLIC_BACKEND: address, EXPO_NO_TELEMETRY: '1' };
  const { code } = await run(bin('expo'), ['start', '--web', ...process.argv.slice(2)], { env });
  return code;
}

develop().then(process.exit, (error: Error) => {
  console.error(error.message);
  process.exit(1);
});
