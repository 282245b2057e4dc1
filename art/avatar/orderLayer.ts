import { join } from 'node:path';
import { threadOf } from '../tools/thread';
import type { Order } from './layerThread';

/** Has a layer drawn as SVG, on another thread than the portraits': an editor asks for all at once. */
export const orderLayer = threadOf<Order, string>(join(__dirname, 'layerThread.ts'));
