import type { UserRecord } from '../user/userRecord';
import type { Context } from './sendOperation';

/** The context for a call in this user's name. The service wants the token without "Bearer". */
export const authContext = ({ accessToken }: Partial<UserRecord>): Context => ({
  headers: { authorization: accessToken },
});
