import type { Action, Dispatch } from '@/core/store/actions';

let changesMade = 0;

/**
 * Call it when the service has changed a group. It dispatches the change. If groups are just being
 * read, `unovertaken` then reads them again.
 */
export function changed(dispatch: Dispatch, change: Action): true {
  changesMade += 1;
  dispatch(change);
  return true;
}

/**
 * Reads something about groups. If `changed` was called meanwhile, the answer may lack that change,
 * so this reads again.
 */
export async function unovertaken<Answer>(read: () => Promise<Answer>): Promise<Answer> {
  const before = changesMade;
  const answer = await read();
  return before === changesMade ? answer : unovertaken(read);
}
