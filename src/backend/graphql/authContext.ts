import type { UserRecord } from '../user/userRecord';
import type { Context } from './sendOperation';

/** Makes an operation the user's own. Tokens travel as they are, without a scheme word. */
export const authContext = ({ accessToken }: Partial<UserRecord>): Context => ({
  headers: { authorization: accessToken },
});
