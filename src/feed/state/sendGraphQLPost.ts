import { authContext } from '@/backend/graphql/authContext';
import { sendOperation } from '@/backend/graphql/sendOperation';
import type { UserRecord } from '@/backend/user/userRecord';
import { CREATE_USER_POST } from './feedDocuments';

/** Tells the user's friends what the user has done. Nobody waits for it, so a failure is nothing. */
export async function sendGraphQLPost(
  user: UserRecord,
  type: string,
  content: string,
  comp = 1,
): Promise<true | undefined> {
  const input = { userId: user.userId, comp, type, content };
  return sendOperation(CREATE_USER_POST, { input }, authContext(user)).then(
    () => true,
    () => undefined,
  );
}
