import type { Action, Dispatch } from '@/core/store/actions';

let changesMade = 0;

/** Changes the store after the service has made a change. */
export function changed(dispatch: Dispatch, change: Action): true {
  changesMade += 1;
  dispatch(change);
  return true;
}

/** Reads again if something was changed meanwhile, because the answer may not have that change. */
export async function unovertaken<Answer>(read: () => Promise<Answer>): Promise<Answer> {
  const before = changesMade;
  const answer = await read();
  return before === changesMade ? answer : unovertaken(read);
}
