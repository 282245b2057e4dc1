/*
 * Checks how often `VotingStats` asks for a group's hearts, using fake services that record the
 * requests and the global store. The lineup and a first result are dispatched before rendering,
 * because the component asks for nothing until a competition has results.
 */
import { act, render, waitFor } from '@testing-library/react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { getStateSuccess } from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { unchecked } from '@/core/values/unchecked';
import { getLineupSuccess } from '@/lineup/state/lineupSlice';
import { getResultsSuccess } from '@/lineup/state/resultsSlice';
import { lineupFile } from '@/lineup/state/testSeason';
import { VotingStats } from './VotingStats';

const { dispatch } = globalStore;

/**
 * Makes one result for each competition given: `haveResults(1, 2)` dispatches the eids 101 and 201
 * with version 2. Await it, so that React has handled the change before the test goes on.
 */
const haveResults = (...competitions: number[]) => {
  const results = competitions.map((cid) => ({ eid: cid * 100 + 1, cid, fp: 1 }));
  const version = competitions.length;
  return act(() => dispatch(getResultsSuccess(unchecked({ seasonId: 5, version, results }))));
};

test('a group’s hearts are read when its page opens, and again when a competition has results', async () => {
  const sent = startFakeServices(() => ({ sealed: {} }));
  signIn('lo', { birthYear: 1990 });
  dispatch(getStateSuccess(unchecked({ c: { s: 5, c: 2 } })));
  const { competitions } = lineupFile();
  const withHearts = competitions.map((one) => ({ ...one, fo: { ...one.fo, av: 1 } }));
  dispatch(getLineupSuccess(lineupFile({ competitions: withHearts })));
  await haveResults(1);
  const members = [{ memberId: 'lo', role: 'OWNER' }];
  render(
    <StoreProvider>
      <VotingStats group={unchecked({ groupId: 'soffan', members })} />
    </StoreProvider>,
  );
  const reads = () => sent.filter(({ url }) => url.endsWith('/groupvotes')).length;
  await waitFor(() => expect(reads()).toBe(1));
  // The same competition again leaves the number of competitions with results at 1, so no read is
  // due. Competition 2 raises it to 2, which is the occasion for the second read.
  await haveResults(1);
  await haveResults(1, 2);
  await waitFor(() => expect(reads()).toBe(2));
});
