import { join } from 'node:path';
import { threadOf } from '../tools/thread';
import type { Order } from './layerThread';

/**
 * Draws a layer as SVG. It has another thread than the portraits, because an editor asks for all
 * layers at once.
 */
export const orderLayer = threadOf<Order, string>(join(__dirname, 'layerThread.ts'));
