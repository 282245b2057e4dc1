export interface LoggedCall {
  seq: number;
  method: string;
  path: string;
  user: string | null;
  status: number;
  body: any;
}

/** The director's side of the local backend. */
export class Control {
  constructor(readonly address: string) {}

  async post(order: string, body: object = {}): Promise<any> {
    const response = await fetch(`${this.address}/control/${order}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    });
    const answer = await response.json();
    if (!response.ok) throw new Error(`/control/${order}: ${JSON.stringify(answer)}`);
    return answer;
  }

  async get(question: string): Promise<any> {
    const response = await fetch(`${this.address}/control/${question}`);
    const answer = await response.json();
    if (!response.ok) throw new Error(`/control/${question}: ${JSON.stringify(answer)}`);
    return answer;
  }

  /** The calls since a moment; with a pattern, only those whose method and path it fits. */
  async log(since = 0, pattern = /./): Promise<LoggedCall[]> {
    const calls: LoggedCall[] = await this.get(`log?since=${since}`);
    return calls.filter(({ method, path }) => pattern.test(`${method} ${path}`));
  }
}
