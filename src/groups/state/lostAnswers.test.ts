import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { globalStore } from '@/core/store/globalStore';
import { createGroup } from './createGroup';
import { onGetGroups, setGroupData } from './groupEvents';
import { createWatchParty } from './parties/partyActions';

const GATEWAY = { status: 504, body: '<h1>Time-out</h1>' };

/** A service that stores what calls of one kind send. The first of them seems to fail. */
function startService(
  when: string,
  makes: RegExp,
  tell: (held: object[], isMaking: boolean) => unknown,
) {
  const held: object[] = [];
  let calls = 0;
  startFakeServices(({ method, url, body }) => {
    const isMaking = makes.test(`${method} ${url} ${JSON.stringify(body)}`);
    const isCut = isMaking && ++calls === 1;
    if (isMaking && (!isCut || when === 'after')) held.push(body as object);
    return isCut ? GATEWAY : { body: tell(held, isMaking) };
  });
  signIn();
  return held;
}

describe.each(['before', 'after'])('a call that fails %s the work, pressed again,', (when) => {
  test('makes one group, also beside an older one of its name', async () => {
    const member = (count: number) => ({
      groups: {
        items: Array.from({ length: count + 1 }, (_, at) => `g${at}`).map((id) => ({
          id,
          groupId: id,
          role: 'OWNER' as const,
          group: { id, name: 'Jobbet' },
        })),
      },
    });
    const held = startService(when, /creategroup/, ({ length }, isMaking) =>
      isMaking ? member(length) : { data: { GROUPgetMember: member(length) } },
    );
    globalStore.dispatch(onGetGroups(member(0)));
    globalStore.dispatch(setGroupData({ name: 'Jobbet' }));
    expect(await globalStore.dispatch(createGroup())).toBe(false);
    expect(await globalStore.dispatch(createGroup())).toBe(true);
    expect([held.length, globalStore.getState().group.groups?.length]).toEqual([1, 2]);
  });

  test('makes one party', async () => {
    const held = startService(when, /^POST .*watchparty/, (all, isMaking) => {
      const told = all.map((party, at) => ({ ...party, wpId: `p${at}` }));
      return isMaking ? told.at(-1) : told;
    });
    const press = createWatchParty({
      groupId: 'g0',
      date: '2027-02-06',
      startTime: '20:00',
      endTime: '21:30',
    });
    expect(await globalStore.dispatch(press)).toBe(false);
    expect(await globalStore.dispatch(press)).toBe(true);
    expect(held).toHaveLength(1);
  });
});
