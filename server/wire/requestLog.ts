export interface LoggedRequest {
  seq: number;
  method: string;
  /** The path with its query. */
  path: string;
  user: string | null;
  /** null until there is an answer, and for good if none was sent. */
  status: number | null;
  /** What in this call breaks the contract between the app and its services. */
  breach?: string;
  /** Decrypted. */
  body?: unknown;
  /** Decrypted. Missing for the files below `/static/`, and for answers that aren't JSON. */
  answer?: unknown;
}

const KEPT = 5000;

/** The latest calls to the services, oldest first. */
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

  /**
   * Empties the log, but `seq` goes on counting. So `since` finds all new calls, even if it gets a
   * number from before.
   */
  clear() {
    this.entries = [];
  }
}
