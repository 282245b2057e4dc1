import { authContext } from '@/backend/graphql/authContext';
import { createClient } from '@/backend/graphql/createClient';
import { currentUser } from '@/backend/user/currentUser';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { CREATE_MEMBER, GET_MEMBER } from './groupDocuments';
import { member as memberShape } from './membership';
import { onGetGroups } from './slice';

const memberAnswer = v.object({ GROUPgetMember: v.nullish(memberShape) });

const NO_GROUPS = { groups: { items: [] } };

/** Reads the user's groups; somebody who never had any is made known to the service first. */
export const getMember = (): Thunk => async (dispatch, getState) => {
  const user = currentUser(getState());
  if (!user) throw new Error('Nobody is signed in.');
  const client = await createClient(user.accessToken ?? '');
  const context = authContext(user);
  const read = () => client.query(GET_MEMBER, {}, context, memberAnswer);

  let { GROUPgetMember: member } = await read();
  if (!member) {
    const input = { id: user.userId, userName: user.username };
    await client.mutate(CREATE_MEMBER, { input }, context).catch(() => {});
    ({ GROUPgetMember: member } = await read());
  }
  dispatch(onGetGroups(member ?? NO_GROUPS));
};

/** Asked for by the start page. The groups have no service for their parties yet. */
export const getCurrentWatchParties = (): Thunk => () => Promise.resolve();
