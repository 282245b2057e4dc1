/*
 * Runs chains of vote actions through `votesReducer` and compares the resulting lists of hearts
 * and pots. Each test folds its actions over a fresh state, and some go on from a state they have
 * already built, to see what a late answer or a login changes. What counts throughout is how the
 * shown totals, the queue, the pipe and the accepted totals agree when actions overlap. Records
 * hold running totals, not single hearts.
 */
import { CLEAN_UP, type Action } from '@/core/store/actions';
import { votesReducer } from './slice';
import * as actions from './voteActions';
import type { VoteRecord } from './voteActions';

const heart = (entry: number, vote: number, round = 1): VoteRecord => ({
  entry,
  vote,
  type: 'v',
  round,
});
const give = (entry: number, round = 1) => actions.registerVote(entry, 'lo', 3, round, 'v');

/**
 * The fold starts from what the reducer returns for an undefined state, so no test inherits votes
 * from another.
 */
const after = (...steps: Action[]) =>
  steps.reduce(votesReducer, votesReducer(undefined, { type: 'start' }));

test('hearts given between two fills leave as one total, and later ones count on', () => {
  const three = after(give(301), give(301), give(301), give(302), give(301, 2));
  expect(three.voteQueue.lo).toEqual([heart(301, 3), heart(302, 1), heart(301, 1, 2)]);
  const later = [actions.fillVotePipe('lo'), give(301), actions.fillVotePipe('lo')].reduce(
    votesReducer,
    three,
  );
  expect(later.voteQueue.lo).toEqual([]);
  // Filling appends and doesn't merge, so the pipe holds song 301 twice, at 3 and at 4.
  expect(later.votePipe.lo).toEqual([...three.voteQueue.lo, heart(301, 4)]);
  expect(later.users.lo).toEqual([heart(301, 4), heart(302, 1), heart(301, 1, 2)]);
});

test('a ring that gets full after the fifth heart gives no sixth', () => {
  const full = after(actions.checkVotes('lo', [heart(301, 5)], 3));
  // `toBe` asks for the same object: a dropped heart must not create a new state.
  expect(votesReducer(full, give(301))).toBe(full);
});

test('a call takes only what it carried out of the pipe', () => {
  const sent = after(give(301), give(301), actions.fillVotePipe('lo'));
  const overlapped = [give(301), actions.fillVotePipe('lo')].reduce(votesReducer, sent);
  // `emptyPipe` matches records by identity, so this must pass the very objects from the pipe.
  // Equal copies would remove nothing.
  const done = votesReducer(overlapped, actions.sendVotesSuccess('lo', sent.votePipe.lo));
  expect(done.votePipe.lo).toEqual([heart(301, 3)]);
  expect(votesReducer(overlapped, actions.sendVotesSuccess('lo')).votePipe.lo).toEqual([]);
});

test('a login takes nothing back that still waits, and the next heart counts on from there', () => {
  const waiting = after(give(301), give(301), actions.fillVotePipe('lo'), give(302));
  const login = [
    CLEAN_UP(),
    actions.getUserVotesSuccess(
      'lo',
      [
        { e: 301, v: 1 },
        { e: 303, v: 4, r: 2 },
      ],
      [],
      3,
    ),
  ].reduce(votesReducer, waiting);
  // The login says 1 for song 301, but the pipe still holds 2, and the larger total wins.
  expect(login.users.lo).toEqual([heart(301, 2), heart(303, 4, 2), heart(302, 1)]);
  expect(login.usersHero.lo).toEqual([{ cid: 3, available: 0, bought: 0 }]);

  // A login first empties `users`, and then fills it. A heart that is given in between must be
  // added to the hearts that still wait to be sent, and not begin at one.
  const amid = [CLEAN_UP(), give(301)].reduce(votesReducer, waiting);
  // `users` is empty here, so the 2 in the pipe is the largest known total and the new heart makes
  // 3.
  expect(amid.voteQueue.lo).toEqual([heart(302, 1), heart(301, 3)]);
});

test('hearts of an earlier heat outlast a login, which tells only of the current one', () => {
  const { users } = after(
    actions.checkVotes('lo', [heart(201, 5)], 2),
    CLEAN_UP(),
    actions.getUserVotesSuccess('lo', [{ e: 301, v: 1 }], [], 3),
  );
  expect(users.lo).toEqual([heart(301, 1), heart(201, 5)]);
});

test('annulled hearts can be given again, and a login without a list annuls none', () => {
  const given = [
    actions.checkVotes('lo', [heart(201, 5), heart(301, 5), heart(302, 2)], 3),
    give(303),
    CLEAN_UP(),
  ];
  const login = (votes?: actions.ReceivedVote[]) =>
    actions.getUserVotesSuccess('lo', votes, [], 3, [301, 302, 303]);
  const annulled = after(...given, login([{ e: 302, v: 1 }]), give(301));
  // Songs 301 to 303 are covered by the answer, so it overrules their accepted totals: 301 is gone
  // and starts again at 1, and 302 falls from 2 to 1. Song 201 isn't covered and keeps 5, while
  // 303 still waits in the queue.
  expect(annulled.users.lo).toEqual([heart(302, 1), heart(201, 5), heart(303, 1), heart(301, 1)]);
  expect(annulled.voteQueue.lo).toEqual([heart(303, 1), heart(301, 1)]);
  const untold = after(...given, login());
  expect(untold.users.lo).toEqual([heart(201, 5), heart(301, 5), heart(302, 2), heart(303, 1)]);
});

test('answers that come late lower no total', () => {
  const three = after(give(301), give(301), give(301));
  const checked = votesReducer(three, actions.checkVotes('lo', [heart(301, 2), heart(302, 1)], 3));
  expect(checked.users.lo).toEqual([heart(301, 3), heart(302, 1)]);
  const group = actions.addGroupVotes({
    lo: { 301: { 1: 1, 2: 2 } },
    vera: { 301: { 1: 5, type: 'v' } },
  });
  const { users } = votesReducer(checked, group);
  expect(users).toEqual({
    lo: [heart(301, 3), heart(302, 1), heart(301, 2, 2)],
    vera: [heart(301, 5)],
  });
});

test('friends have what the last answer tells of them', () => {
  const { users } = after(
    actions.saveFriendsVotes(301, { vera: [{ e: 301, v: 4 }], otto: [{ e: 301, v: 1, r: 2 }] }),
    actions.saveFriendsVotes(302, { vera: [{ e: 302, v: 1 }] }),
    actions.saveFriendsVotes(301, { vera: [{ e: 301, v: 2 }] }),
    actions.removeFriendsVotes(301, ['otto', 'signe']),
  );
  // Unlike a viewer's own total, a friend's may fall, here from 4 to 2. Otto's list stays as an
  // empty one, and the unknown signe gets none.
  expect(users).toEqual({ vera: [heart(301, 2), heart(302, 1)], otto: [] });
});

test('hero votes have their own totals and their pot', () => {
  const hero = (type: string) => actions.registerHeroVote(301, 'lo', 3, type, 2);
  const { users, usersHero } = after(
    actions.updateUserHero('lo', 3, 9),
    actions.updateUserHero('lo', 3, -1, 4),
    hero('v'),
    actions.registerVote(301, 'lo', 3, 1, 'h'),
    hero('h'),
    hero('h'),
  );
  expect(users.lo).toEqual([{ entry: 301, vote: 4, type: 'h' }]);
  // An amount of -1 leaves that part of the pot as it was. Two hero votes of 2 then take 9 down to
  // 5, while the two actions with a mismatched type change nothing.
  expect(usersHero.lo).toEqual([{ cid: 3, available: 5, bought: 4 }]);
});
