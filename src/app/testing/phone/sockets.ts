import type { EventEmitter } from 'node:events';
import { WebSocket } from 'ws';

import { hasEnded, isAndroid, part, tellCode } from './phone';

/**
 * Stands in for `WebSocketModule`, the native code of React Native's `WebSocket`. The `WebSocket`
 * of the package `ws` is another class, which makes the real connections.
 */

type Line = Pick<WebSocket, 'protocol' | 'send' | 'close'> & Pick<EventEmitter, 'on'>;

export const playedSockets = part('sockets', () => ({
  /** Connects to the services. A test may replace it. */
  connect: (address: string, protocols: string[]): Line => new WebSocket(address, protocols),
}));

/** The sockets that `close` can end. On Android, these are only the ones that have opened. */
const lines = new Map<number, Line>();

const tell = (event: string, news: object) => hasEnded() || tellCode(event, news);

export const WebSocketModule = {
  connect(address: string, protocols: string[] | null, _options: object, id: number) {
    const line = playedSockets.connect(address, protocols ?? []);
    if (!isAndroid()) lines.set(id, line);
    line.on('open', () => {
      lines.set(id, line);
      tell('websocketOpen', { id, protocol: line.protocol });
    });
    line.on('message', (data: object) =>
      tell('websocketMessage', { id, type: 'text', data: String(data) }),
    );
    line.on('error', ({ message }: Error) => tell('websocketFailed', { id, message }));
    line.on('close', (code: number, reason: object) =>
      tell('websocketClosed', { id, code, reason: String(reason) }),
    );
  },
  send: (text: string, id: number) => lines.get(id)?.send(text),
  close(code: number, reason: string, id: number) {
    lines.get(id)?.close(code, reason);
    lines.delete(id);
  },
  addListener() {},
  removeListeners() {},
};
