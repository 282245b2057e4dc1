/** For tests: the service's side of each socket. */
export class FakeSocket {
  static opened: FakeSocket[] = [];
  sent: { type: string }[] = [];
  isClosed = false;
  onopen?: () => void;
  onmessage?: (event: { data: string }) => void;
  onclose?: () => void;

  constructor(readonly url: string) {
    FakeSocket.opened.push(this);
  }
  send(text: string) {
    this.sent.push(JSON.parse(text));
  }
  close() {
    this.isClosed = true;
  }
  say(message: object) {
    this.onmessage?.({ data: JSON.stringify(message) });
  }
  /** As on Android, it opens even if it was closed while it was connecting. */
  accept() {
    this.isClosed = false;
    this.onopen?.();
    this.say({ type: 'connection_ack', payload: { connectionTimeoutMs: 1000 } });
  }
}

export const started = ({ sent }: FakeSocket) => sent.filter(({ type }) => type === 'start').length;
export const lastSocket = () => FakeSocket.opened.at(-1)!;
