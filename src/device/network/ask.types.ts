/** An answer that has arrived completely. */
export interface Reply {
  ok: boolean;
  status: number;
  text: string;
  /** When the answer was sent, by the clock of the service. Missing in a browser. */
  date?: string;
}

export interface AskOptions extends RequestInit {
  /**
   * For a call that must not be made twice. Android repeats any other call by itself when the
   * connection breaks before the answer.
   */
  isSentOnce?: boolean;
}

/** Rejects if there is no answer, or only a part of one. */
export type Ask = (address: string, options: AskOptions) => Promise<Reply>;
