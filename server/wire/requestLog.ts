export interface LoggedRequest {
  seq: number;
  method: string;
  /** With its query. */
  path: string;
  user: string | null;
  /** Null while the answer is still owed, and for good when none came. */
  status: number | null;
  /** Opened, when it came sealed. */
  body?: unknown;
  /** Opened as well; static files are left out. */
  answer?: unknown;
}

const KEPT = 5000;

/** What the services were asked, oldest first. */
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

  /** The numbers go on, so that a reader who remembers one misses nothing. */
  clear() {
    this.entries = [];
  }
}
