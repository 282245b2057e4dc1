import { join } from 'node:path';
import { threadOf } from '../tools/thread';
import type { Act } from './acts';
import type { Framing } from './portrait';
import type { Order } from './portraitThread';

const order = threadOf<Order, Uint8Array>(join(__dirname, 'portraitThread.ts'));

/** Draws an act on a thread of its own. */
export const orderPortrait = async (act: Act, framing: Framing, width: number): Promise<Buffer> =>
  Buffer.from(await order({ act, framing, width }));
