import type { Heritage } from '../../server/heritage';
import { startBackend } from '../../server/start';
import { tellCode } from '../tellCode';
import type { Order, Report } from './keepBackend';

/*
 * The local backend of `npm run dev`. It is a process of its own, so that one with changed code can
 * take its place.
 */

type Backend = Awaited<ReturnType<typeof startBackend>>;

const report = (message: Report) => process.connected && process.send?.(message);
let backend: Backend | undefined;

/** Data that can't be handed over must not keep the newer code from starting. */
function leave({ heritage }: Backend): Heritage | undefined {
  try {
    return heritage();
  } catch (error) {
    console.error('All data starts anew, because it can’t be handed over.', error);
    return undefined;
  }
}

process.on('message', async ({ heritage }: Order) => {
  if (backend) return report({ heritage: leave(backend) });
  backend = await startBackend({ port: 0, onSent: tellCode, heritage });
  report({ port: backend.port, paths: backend.paths });
});
process.on('disconnect', () => process.exit());
report({ isLoaded: true });
