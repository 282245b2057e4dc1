/** A whole answer. */
export interface Reply {
  ok: boolean;
  status: number;
  text: string;
}

/** Rejects if there is no answer, or only a part of one. */
export type Ask = (address: string, options: RequestInit) => Promise<Reply>;
