import { bin, run } from '../run';

export interface Result {
  passed: number;
  failed: number;
  /** Shown if something has failed. */
  output?: string;
  /** The tests that passed only at another try. */
  flaky?: string[];
}

export interface Step {
  name: string;
  work: () => Promise<Result>;
}

/** A step that passes unless it throws. */
export const whole = (name: string, work: () => Promise<unknown>): Step => ({
  name,
  work: () => work().then(() => ({ passed: 1, failed: 0 })),
});

export const command = (name: string, program: string, ...args: string[]): Step =>
  whole(name, async () => {
    const { code, output } = await run(bin(program), args, { quiet: true });
    if (code !== 0) throw new Error(output);
  });

/** Runs steps, prints how each went, and counts. */
export class Tally {
  private passed = 0;
  private failed = 0;
  private flaky: string[] = [];

  /** Returns whether the step has passed. */
  async take({ name, work }: Step): Promise<boolean> {
    const start = Date.now();
    const result = await work().catch((error: Error): Result => ({
      passed: 0,
      failed: 1,
      output: error.message,
    }));
    const { passed, failed, output = '', flaky = [] } = result;
    this.passed += passed;
    this.failed += failed;
    this.flaky.push(...flaky);
    const count = passed + failed > 1 ? `${passed} of ${passed + failed}, ` : '';
    const seconds = Math.round((Date.now() - start) / 1000);
    console.log(`${failed ? '✗' : '✓'} ${name} (${count}${seconds} s)`);
    if (failed && output) console.log(output.trim());
    return !failed;
  }

  /** Starts the steps in their order, at most `lanes` at a time. */
  async takeSideBySide(steps: Step[], lanes = steps.length): Promise<void> {
    const waiting = [...steps];
    const lane = async () => {
      for (let step; (step = waiting.shift());) await this.take(step);
    };
    await Promise.all(Array.from({ length: lanes }, lane));
  }

  end(): never {
    if (this.flaky.length) console.log('\nPassed only at another try:');
    for (const name of this.flaky) console.log(`  ${name}`);
    console.log(`\n${this.passed} passed, ${this.failed} failed`);
    process.exit(this.failed || !this.passed ? 1 : 0);
  }
}
