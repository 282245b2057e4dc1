import type { UserRecord } from '../user/userRecord';
import type { Context } from './sendOperation';

/** Makes a call as this user. The token is sent without "Bearer". */
export const authContext = ({ accessToken }: Partial<UserRecord>): Context => ({
  headers: { authorization: accessToken },
});
