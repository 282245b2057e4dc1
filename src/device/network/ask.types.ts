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
   * For a call that has a body and must not be made twice. Without this flag, Android repeats the
   * call by itself when the connection breaks before the answer.
   */
  isSentOnce?: boolean;
}

/**
 * Rejects if the answer doesn't come, or breaks off. But Android may report an answer that breaks
 * off as an empty one.
 */
export type Ask = (address: string, options: AskOptions) => Promise<Reply>;
