import { WebSocket as Connection } from 'ws';

import { hasEnded, isAndroid, part, tellCode, turn } from './phone';

/** React Native's `WebSocketModule`, which is below `WebSocket`. */

export const playedSockets = part('sockets', () => ({ open: new Map<number, Connection>() }));

/** Those that connect. Android finds only open ones, so it can't end these. */
const connecting = new Map<number, Connection>();

const tell = (event: string, news: object) => hasEnded() || tellCode(event, news);

export const WebSocketModule = {
  connect(address: string, protocols: string[] | null, _options: object, id: number) {
    const socket = new Connection(address, protocols ?? []);
    connecting.set(id, socket);
    socket.on('open', () => {
      connecting.delete(id);
      playedSockets.open.set(id, socket);
      tell('websocketOpen', { id, protocol: socket.protocol });
    });
    socket.on('message', (data) =>
      tell('websocketMessage', { id, type: 'text', data: String(data) }),
    );
    socket.on('error', ({ message }) => tell('websocketFailed', { id, message }));
    socket.on('close', (code, reason) => {
      playedSockets.open.delete(id);
      tell('websocketClosed', { id, code, reason: String(reason) });
    });
  },
  send(text: string, id: number) {
    void turn().then(() => playedSockets.open.get(id)?.send(text));
  },
  close(code: number, reason: string, id: number) {
    const socket = playedSockets.open.get(id) ?? (isAndroid() ? undefined : connecting.get(id));
    socket?.close(code, reason);
  },
  addListener() {},
  removeListeners() {},
};
