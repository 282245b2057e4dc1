/** A whole answer. */
export interface Reply {
  ok: boolean;
  status: number;
  text: string;
  /** When it was sent, by the clock of the service. A browser tells no page that of another host. */
  date?: string;
}

export interface AskOptions extends RequestInit {
  /**
   * For a call that the service would do twice. Otherwise Android repeats it by itself when the
   * connection breaks before the answer.
   */
  isSentOnce?: boolean;
}

/** Rejects if there is no answer, or only a part of one. */
export type Ask = (address: string, options: AskOptions) => Promise<Reply>;
