import { Collector } from '../cards/collector';
import { Talker } from '../chat/talker';
import { groupRow } from '../groups/steps';
import { expect } from '../support/app';
import { picture, text } from '../support/eyes';
import type { Person } from '../support/person';
import { goTo } from '../support/way';
import { CARD, GROUP } from './acts';
import { opens, type Evening, type Guest } from './Evening';

async function showsHearts({ page }: Person, { hearts }: Guest) {
  for (const [song, count] of Object.entries(hearts)) {
    await opens({ page }, `/vote/${song}`);
    await expect(picture(page, `${count} av 5 hjärtan`).first()).toBeVisible();
  }
}

/** The members of a viewer's record that a service stores, so that each device must have them. */
const KEPT = [
  ...['userId', 'username', 'birthYear', 'birthDate', 'jury', 'postal_code', 'gender'],
  ...['voteVisible', 'predictionVisible', 'userPostsVisible', 'shareVidora'],
];

/** What a device knows of its viewer: who they are, and what they have decided and predicted. */
async function ownData(device: Person) {
  const [me, comps, waiting] = [
    await device.me(),
    await device.state('predictions.comps'),
    await device.state('unfinished.waiting'),
  ];
  return {
    record: KEPT.map((member) => [member, String(me[member] ?? '')]),
    predictions: Object.keys(comps).flatMap((key) => comps[key][me.userId] ?? []),
    unsaved: waiting[me.userId]?.userData ?? [],
  };
}

/** Checks that a device shows everything that a guest was told is done, and each thing once. */
async function showsEverything(device: Person, guest: Guest, evening: Evening) {
  const { page } = device;
  const { friends, groupId, gameId, messages, lo } = evening;
  await showsHearts(device, guest);

  await goTo(page, '/account/Groups');
  await expect(groupRow(page, GROUP)).toHaveCount(1);

  await goTo(page, `/groups/${groupId}`);
  const table = friends.toSorted((one, other) => other.points - one.points);
  await expect(page.getByTestId('standing')).toHaveText(
    table.map(({ username, points }) => new RegExp(`${username}\\D*${points}(?!\\d)`)),
  );

  const talker = new Talker(device);
  await talker.tab('Chatt');
  for (const words of messages) await expect(talker.bubble(words)).toHaveCount(1);
  const held: any[] = await device.state(`chat.chats.${groupId}.messages`);
  const written = held.filter(({ messageType }) => !messageType).map(({ content }) => content);
  expect([messages, messages.toReversed()]).toContainEqual(written);

  const collector = new Collector(device);
  await collector.opens(`/rezeduzi/7/grid/${CARD}/0`);
  await expect(collector.topCard.getByTestId('copies')).toHaveText(String(guest.copies));

  await goTo(page, `/quiz/result/${gameId}/true`);
  await expect(text(page, guest === lo ? '10 - 7' : '7 - 10').first()).toBeVisible();
}

/**
 * The list draws only some of its rows, so ask the service: there must be one post for each fifth
 * heart.
 */
async function feedHoldsEachOnce(device: Person, { friends }: Evening) {
  const { accessToken } = await device.me();
  const query = '{ FEEDgetUserFeed { posts { items { userPost { userId type content } } } } }';
  const headers = { Authorization: accessToken };
  const answer = await device.page.request.post('/graphql', { headers, data: { query } });
  const items: any[] = (await answer.json()).data.FEEDgetUserFeed.posts.items;
  for (const { userId, hearts } of friends) {
    const told = items
      .flatMap((item) => item?.userPost ?? [])
      .filter((post) => post.userId === userId && post.type === 'VOTE' && post.content in hearts);
    const fifths = Object.keys(hearts).filter((song) => hearts[Number(song)] === 5);
    expect(told.map(({ content }) => content)).toEqual(fifths);
  }
}

/**
 * Checks first the devices of the evening, and then a new one for each guest, which knows only what
 * the services say. That login is last, because the old device can't vote after it.
 */
export async function screensAndServicesAgree(evening: Evening) {
  const agrees = async (guest: Guest) => {
    const shows = guest === evening.milo ? showsHearts : showsEverything;
    await shows(guest, guest, evening);
    expect(await guest.me()).toMatchObject({ userId: guest.userId, ...guest.choices });
    await expect.poll(async () => (await ownData(guest)).unsaved).toEqual([]);
    const own = await ownData(guest);
    await guest.page.close();
    const device = await evening.newDevice();
    await device.signsIn(guest.email);
    expect(await ownData(device)).toEqual(own);
    await shows(device, guest, evening);
    if (guest !== evening.milo) await feedHoldsEachOnce(device, evening);
  };
  await Promise.all(evening.guests.map(agrees));
}
