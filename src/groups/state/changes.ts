import type { Action, Dispatch } from '@/core/store/actions';

let changesMade = 0;

/** Lets the store follow a change that the service has made. */
export function changed(dispatch: Dispatch, change: Action): true {
  changesMade += 1;
  dispatch(change);
  return true;
}

/** An answer that was under way while something was changed would undo that: it is asked for again. */
export async function unovertaken<Answer>(read: () => Promise<Answer>): Promise<Answer> {
  const before = changesMade;
  const answer = await read();
  return before === changesMade ? answer : unovertaken(read);
}
