export interface LoggedRequest {
  seq: number;
  method: string;
  /** With its query. */
  path: string;
  user: string | null;
  /** null until there is an answer, and for good if none was sent. */
  status: number | null;
  /** What in this call the app and its services haven't agreed on. */
  breach?: string;
  /** Decrypted. */
  body?: unknown;
  /** Decrypted. Missing for static files. */
  answer?: unknown;
}

const KEPT = 5000;

/** All calls to the services, oldest first. */
export class RequestLog {
  private entries: LoggedRequest[] = [];
  private last = 0;

  begin(request: Pick<LoggedRequest, 'method' | 'path' | 'user'>): LoggedRequest {
    const entry: LoggedRequest = { seq: ++this.last, ...request, status: null };
    this.entries.push(entry);
    if (this.entries.length > 2 * KEPT) this.entries = this.entries.slice(-KEPT);
    return entry;
  }

  since(seq: number): LoggedRequest[] {
    return this.entries.filter((entry) => entry.seq > seq);
  }

  /** The numbers go on, so that a reader who asks "since" one misses nothing. */
  clear() {
    this.entries = [];
  }
}
