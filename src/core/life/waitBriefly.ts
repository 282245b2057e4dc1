import { wait } from '../values/wait';

const SILENT = Symbol('silent');
let patience = 5000;

/**
 * Waits for an answer, but for five seconds at most. This is for the start, which can go on with
 * what an earlier run has stored. Once an answer was that late, each later call gets only one
 * second, because the waits would add up.
 */
export async function waitBriefly<Answer>(call: Promise<Answer>): Promise<Answer | undefined> {
  const answer = await Promise.race([call, wait(patience).then((): typeof SILENT => SILENT)]);
  if (answer !== SILENT) return answer;
  patience = 1000;
  return undefined;
}
