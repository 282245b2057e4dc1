export interface LoggedCall {
  seq: number;
  method: string;
  path: string;
  user: string | null;
  status: number;
  /** What in this call the app and its services haven't agreed on. */
  breach?: string;
  body: any;
  answer?: any;
}

/** Sends orders to the local backend. */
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

  /** The calls after number `since`. */
  async log(since = 0, pattern = /./): Promise<LoggedCall[]> {
    const calls: LoggedCall[] = await this.get(`log?since=${since}`);
    return calls.filter(({ method, path }) => pattern.test(`${method} ${path}`));
  }

  count = async (pattern: RegExp, since = 0) => (await this.log(since, pattern)).length;

  /** What the app has sent so far that no service has agreed to. */
  breaches = async () => [...new Set((await this.log()).flatMap(({ breach }) => breach ?? []))];

  /** The number of the latest call, for `since`. */
  mark = async () => (await this.log()).at(-1)?.seq ?? 0;

  /** The variables of every call of an operation so far. */
  async sent(operation: string): Promise<any[]> {
    const named = new RegExp(`(query|mutation|subscription) ${operation}\\b`);
    return (await this.log(0, /graphql/))
      .filter(({ method, status }) => method !== 'SUBSCRIBE' || status === 200)
      .filter(({ body }) => named.test(body?.query ?? ''))
      .map(({ body }) => body.variables);
  }

  /** What the app has told the viewer's friends so far. */
  posts = async () => (await this.sent('CreateUserPost')).map(({ input }) => input);

  /** One of the published files, such as "5/lineup". */
  published = async (file: string): Promise<any> =>
    (await fetch(`${this.address}/static/${file}`)).json();

  /**
   * Lets the GraphQL service refuse the next call that asks for a field. With a bare status
   * instead, as a gateway answers, the app would repeat the call until it succeeds.
   */
  refuse = (field: string, more: object = {}) =>
    this.post('fail', {
      path: '/graphql',
      field,
      status: 200,
      body: { errors: [{ message: 'Not now.' }] },
      ...more,
    });

  /** Stops the show where it is. From then on, it changes only by the test's orders. */
  holdShow = () => this.post('state', { c: {} });
}
