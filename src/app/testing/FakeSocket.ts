import { EventEmitter } from 'node:events';

import { playedSockets } from './phone/sockets';

/** For tests: the service's side of each socket that the phone opens. */
export class FakeSocket extends EventEmitter {
  static opened: FakeSocket[] = [];
  protocol = 'graphql-ws';
  sent: { type: string }[] = [];
  isClosed = false;

  static listen() {
    FakeSocket.opened = [];
    playedSockets.connect = () => {
      const socket = new FakeSocket();
      FakeSocket.opened.push(socket);
      return socket;
    };
  }
  send(text: string) {
    this.sent.push(JSON.parse(text));
  }
  /** The phone closes the socket, and hears a moment later that it has ended. */
  close() {
    this.isClosed = true;
    queueMicrotask(() => this.hangUp());
  }
  hangUp() {
    this.isClosed = true;
    this.emit('close', 1000, '');
  }
  say(message: object) {
    this.emit('message', JSON.stringify(message));
  }
  /** `connectionTimeoutMs` is how long the service may be silent from now on. */
  accept(connectionTimeoutMs = 1000) {
    this.emit('open');
    this.say({ type: 'connection_ack', payload: { connectionTimeoutMs } });
  }
}

export const started = ({ sent }: FakeSocket) => sent.filter(({ type }) => type === 'start').length;
export const lastSocket = () => FakeSocket.opened.at(-1)!;
