/** A whole answer. */
export interface Answer<Body> {
  ok: boolean;
  status: number;
  body: Body;
}

/** Rejects if there is no answer, or only a part of one. */
export type AskFor<Body> = (address: string, options: RequestInit) => Promise<Answer<Body>>;

export interface Ask {
  text: AskFor<string>;
  bytes: AskFor<Uint8Array>;
}
