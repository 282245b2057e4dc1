export interface PlannedFailure {
  /** "/login/login", or with its method: "POST /login/login". */
  path: string;
  /** For GraphQL: only a call that asks for this root field fails. */
  field?: string;
  times: number;
  status?: number;
  body?: unknown;
  delayMs: number;
  /**
   * With true, the connection breaks before the service does anything. With "after", it breaks when
   * the service has done its work.
   */
  drop: boolean | 'after';
}

/**
 * The failures that a test or a director has ordered. If several are for the same path, the calls
 * get them in the order in which they were added.
 */
export class PlannedFailures {
  private plans: PlannedFailure[] = [];
  private waiting = new Set<() => void>();

  add(plan: PlannedFailure) {
    this.plans.push(plan);
  }

  /**
   * Removes the failures that are left for a path. "/login/login" also removes those that were
   * planned for "POST /login/login".
   */
  takeBack(path: string) {
    this.plans = this.plans.filter((plan) => plan.path !== path && !plan.path.endsWith(` ${path}`));
  }

  next(method: string, path: string, query = ''): PlannedFailure | undefined {
    const plan = this.plans.find(
      (one) =>
        (one.path === path || one.path === `${method} ${path}`) &&
        (!one.field || query.split(/\W+/).includes(one.field)),
    );
    if (plan && --plan.times === 0) this.plans = this.plans.filter((one) => one !== plan);
    return plan;
  }

  /** Resolves with true after the plan's delay, or with false as soon as the backend is reset. */
  delay(plan: PlannedFailure): Promise<boolean> {
    if (!plan.delayMs) return Promise.resolve(true);
    return new Promise((resolve) => {
      const end = (isDue: boolean) => {
        clearTimeout(timer);
        this.waiting.delete(giveUp);
        resolve(isDue);
      };
      const giveUp = () => end(false);
      const timer = setTimeout(() => end(true), plan.delayMs);
      this.waiting.add(giveUp);
    });
  }

  clear() {
    this.plans = [];
    for (const giveUp of this.waiting) giveUp();
  }
}
