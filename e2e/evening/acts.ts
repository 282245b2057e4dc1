/*
 * Plays an evening of three viewers against the running app, as a list of acts that each take the
 * shared `Evening`. Steps that a storm may spoil run inside `insists`, which starts a failed try
 * from its beginning, so such a step opens its screen again or looks first at what is already
 * done. What one act leaves behind, later ones need: the group's id for the chat and for Milo, the
 * five hearts for the feed. Changing the order of the acts can therefore break them.
 */
import { Collector } from '../cards/collector';
import { Talker } from '../chat/talker';
import { row, searchesFor } from '../friends/steps';
import { groupRow } from '../groups/steps';
import { pick, PICKS, publishPlaces, THANKS } from '../predictions/steps';
import { expect } from '../support/app';
import { asksGuardian, picture } from '../support/eyes';
import { button } from '../support/hands';
import { giveHearts, heart } from '../support/hearts';
import { returns } from '../support/phone';
import { goTo, isAt } from '../support/way';
import { everybodyArrives } from './arrival';
import { both, opens, type Evening, type Guest } from './Evening';
import { theyPlayAQuiz } from './quiz';

export const CARD = 701;
/**
 * Names the template that Lo presses, the row she then sees, the group in her store and the button
 * with which Nils joins, so the group must keep the template's name.
 */
export const GROUP = 'Jobbet';

async function theyBecomeFriends({ lo, nils }: Evening) {
  // Gives undefined while the record of `one` has no entry for the other. The lookup is by
  // `userId`, which `begins` doesn't give to Nils, so it must be known before this act.
  const stateOf = async (one: Guest, other: Guest) =>
    (await one.me()).friends?.[other.userId]?.state;
  const looksAtFriends = async (one: Guest) => {
    await returns(one);
    await opens(one, '/account/Friends');
  };

  await nils.insists(async (expect, isAgain) => {
    // A try that failed after the search had begun never reached the Escape at its end, so the
    // next one presses it first.
    if (isAgain) await nils.page.keyboard.press('Escape');
    await (isAgain ? looksAtFriends(nils) : goTo(nils.page, '/account/Friends'));
    // Any state will do here. If the request arrived but its answer was lost, the record already
    // has an entry, and Nils must not ask a second time.
    if (await stateOf(nils, lo)) return;
    await searchesFor(nils.page, 'LoSand');
    await button(nils.page, `Lägg till ${lo.username}`).click();
    await expect.poll(() => stateOf(nils, lo)).toBe('REQUEST_SENT');
    await nils.page.keyboard.press('Escape');
  });

  await lo.insists(async (expect) => {
    await looksAtFriends(lo);
    // Unlike above, only the final state ends the try, because a request that still waits for Lo
    // is a state too.
    if ((await stateOf(lo, nils)) === 'FRIENDS') return;
    await button(lo.page, `Godkänn ${nils.username}`).click();
    await expect.poll(() => stateOf(lo, nils)).toBe('FRIENDS');
  });
  await nils.insists(async (expect) => {
    await looksAtFriends(nils);
    await expect.poll(() => stateOf(nils, lo)).toBe('FRIENDS');
    await expect(row(nils.page, lo.username)).toBeVisible();
  });
}

async function sheInvitesHim(evening: Evening) {
  const { lo, nils } = evening;
  // However often she tries, only one group is made.
  await lo.insists(async (expect) => {
    await opens(lo, '/groups/templates');
    await button(lo.page, GROUP).click();
    await button(lo.page, 'Fortsätt').click();
    await lo.page.getByRole('checkbox', { name: `Välj ${nils.username}` }).click();
    await button(lo.page, 'Skapa grupp').click();
    await expect(groupRow(lo.page, GROUP)).toBeVisible();
  });
  const groups: any[] = await lo.state('group.groups');
  // The row on the screen shows that the group has been made, so `find` is expected to succeed.
  // Without a match this line would throw.
  evening.groupId = groups.find(({ group }) => group.name === GROUP).groupId;

  await nils.insists(async (expect) => {
    const joins = button(nils.page, `Gå med i ${GROUP}`);
    const hasJoined = nils.page.getByRole('heading', { name: 'Mina grupper' });
    await opens(nils, '/account/Groups');
    // If an earlier try joined but its answer was lost, the heading may show instead of the
    // button. Waiting for either is needed because `isVisible` below answers at once, without
    // waiting.
    await expect(joins.or(hasJoined)).toBeVisible();
    if (await joins.isVisible()) await joins.click();
    await expect(hasJoined).toBeVisible();
  });
}

async function theyChat(evening: Evening) {
  const { lo, nils, groupId, messages } = evening;
  const chat = `/groups/${groupId}/isChat`;
  // `messages` is the same array as in `evening`, so each call checks everything that has been
  // sent so far. While it is empty, only the field must show.
  const reads = (one: Guest) =>
    one.insists(async (expect, isAgain) => {
      const talker = new Talker(one);
      // A chat that is already open stays open at the first try, so a new message has to arrive
      // there without the screen being opened again.
      if (isAgain || !(await talker.field.isVisible())) await opens(one, chat);
      await expect(talker.field).toBeVisible();
      const newest = messages.at(-1);
      // Must come before the loop, which scrolls by itself: the chat has to show its newest
      // message without help.
      if (newest) await expect(talker.bubble(newest)).toBeInViewport();
      for (const words of messages) {
        // On a small phone, older messages are above what shows at first.
        await talker.bubble(words).scrollIntoViewIfNeeded();
        await expect(talker.bubble(words)).toBeInViewport();
      }
    });

  await both(evening, reads);
  for (const [writer, words] of [
    [lo, 'Välkommen, Nils!'],
    [nils, 'Tack! Vem vinner?'],
    [lo, 'Liv, förstås.'],
  ] as const) {
    const talker = new Talker(writer);
    const writes = async (expects: typeof expect) => {
      // A message may be in the chat although an earlier try failed. Sending only when there is no
      // bubble keeps it from appearing twice.
      if (!(await talker.bubble(words).count())) await talker.sends(words);
      await expects(talker.bubble(words)).toBeVisible();
    };
    await writer.insists(writes, { onlyPresses: true });
    // Added only once the writer's own screen shows it. From here on, `reads` demands it on both
    // devices.
    messages.push(words);
    await both(evening, reads);
  }
}

const theyPredict = (evening: Evening) =>
  both(evening, async (one) => {
    // `toSorted` makes a copy, so the order of `PICKS` stays as it is for Lo.
    const picks = one === evening.lo ? PICKS : PICKS.toSorted();
    await one.insists(async (expect) => {
      const progress = one.page.getByRole('progressbar');
      await opens(one, '/prediction/3');
      const placedSongs = (await one.state(`predictions.comps.comp3.${one.userId}`)) ?? {};
      // Places count from 1 and picks from 0. If places 1 and 2 are stored, this gives 2, and the
      // loop goes on with place 3. If all are stored, it gives -1, which becomes the last index,
      // so the loop has nothing to do and only the last pick may be repeated.
      let placed = picks.findIndex((_, at) => !placedSongs[at + 1]);
      if (placed < 0) placed = picks.length - 1;
      for (; placed < picks.length - 1; placed++) await pick(one.page, placed + 1, picks[placed]);
      // The last pick sends the whole prediction, and stays only once the service has accepted it.
      if ((await progress.innerText()) !== THANKS) await pick(one.page, placed + 1, picks[placed]);
      await expect(progress).toHaveText(THANKS);
    });
  });

const heartsOf = (count: number) => `${count} av 5 hjärtan`;

async function gives(evening: Evening, guest: Guest, song: number, count: number) {
  const { page, userId } = guest;
  await guest.insists(async (expect) => {
    await goTo(page, `/vote/${song}`);
    await expect(heart(page)).toBeVisible();
  });
  // Runs outside `insists`, because a repeat would give further hearts. Each heart must show
  // before the next: for a count of 3 the pictures say 1, 2 and then 3 of 5.
  for (let given = 1; given <= count; given++) {
    await giveHearts(page);
    await expect(picture(page, heartsOf(given)).first()).toBeVisible();
  }
  guest.hearts[song] = count;
  // In a storm this may reload the page while hearts still wait to be sent, so they have to
  // outlast a restart of the app.
  await evening.pause([guest]);
  const waiting = async () => {
    const { voteQueue, votePipe } = await guest.state('votes');
    return [...(voteQueue[userId] ?? []), ...(votePipe[userId] ?? [])];
  };
  // Hearts wait in either of two lists, and both must be empty before the act goes on, since the
  // other viewer's screen is checked next.
  await expect.poll(waiting, { timeout: 90_000, intervals: [250] }).toEqual([]);
}

/**
 * Returns an act with its song and counts fixed. The counts follow the order of `guests`: Lo,
 * Nils, and Milo with one heart.
 */
const songIsOnStage = (song: number, hers: number, his: number) => async (evening: Evening) => {
  await evening.shows({ p: [4], o: song });
  const counts = [hers, his, 1];
  await Promise.all(evening.guests.map((one, at) => gives(evening, one, song, counts[at])));
  await both(evening, (one, other) =>
    one.insists(async (expect) => {
      const { page } = one;
      await opens(one, `/artistfriends/${song}`);
      // The divs around the line contain the name and the picture as well. The last match in
      // document order is the innermost, which is the line itself.
      const line = page
        .locator('div', { has: page.getByText(other.username) })
        .filter({ has: picture(page, /av 5 hjärtan/) })
        .last();
      await expect(line.getByRole('img', { name: heartsOf(other.hearts[song]) })).toBeVisible();
    }),
  );
};

const fifthHeartsAreInTheFeed = (evening: Evening) =>
  both(evening, (one, other) =>
    one.insists(async (expect) => {
      const { page } = one;
      await opens(one, '/feed/init');
      const post = page
        .getByTestId(/^post-/)
        .filter({ hasText: other.username, has: picture(page, '5 hjärtan') });
      const list = page.getByTestId('posts').locator('> div').first();
      const scrollsToIt = async () => {
        // The post may not be in the page until the list has been scrolled far enough, so each
        // poll moves it 400 pixels further. The poll ends only at exactly one post, so a duplicate
        // fails.
        if (!(await post.count())) await list.evaluate((element) => element.scrollBy(0, 400));
        return post.count();
      };
      await expect.poll(scrollsToIt, { intervals: [500] }).toBe(1);
      await expect(post).toContainText(other === evening.lo ? 'Liv Stjärnholm' : 'Jonatan Ekoberg');
    }),
  );

/** If somebody presses a switch twice, its last position counts. */
async function theyDecideWhatOthersSee({ lo, nils }: Evening) {
  const decides = (one: Guest, name: string, positions: boolean[]) =>
    one.insists(async (expect) => {
      const toggle = one.page.getByRole('switch', { name });
      await opens(one, '/account/profile_settings');
      for (const isOn of positions) {
        // A repeat goes through all positions again and presses only where the switch differs, so
        // Nils ends at true wherever the last try stopped.
        if ((await toggle.isChecked()) !== isOn) await toggle.click();
        await expect(toggle).toBeChecked({ checked: isOn });
      }
    });
  await Promise.all([
    decides(lo, 'Visa min röstning', [false]),
    decides(nils, 'Visa min tippning', [false, true]),
  ]);
  lo.choices = { voteVisible: false, predictionVisible: true };
  nils.choices = { voteVisible: true, predictionVisible: true };
}

async function resultsCome(evening: Evening) {
  // The places must be there before `shows` makes the apps read the new state.
  await publishPlaces(evening.control);
  await evening.shows({ pr: 3 });
  await both(evening, async (one) => {
    const [before, earned] = one === evening.lo ? [103, 56] : [0, 70];
    await one.insists(async (expect) => {
      await opens(one, '/prediction/start');
      await one.page.getByRole('link', { name: /^Resultat Deltävling 3/ }).click();
      await expect(picture(one.page, `${earned} poäng`)).toBeVisible();
    });
    // The screen shows only what this result earned, while `points` holds the season: 103 + 56 =
    // 159 for Lo and 0 + 70 = 70 for Nils.
    one.points = before + earned;
  });
}

async function sheGivesACard({ lo, nils }: Evening) {
  const [giver, taker] = [new Collector(lo), new Collector(nils)];
  // However often she tries, only one card is given.
  await lo.insists(async (expect) => {
    await giver.opens(`/rezeduzi/7/grid/${CARD}/0`);
    await giver.topCard.click();
    await giver.button('Ge bort').click();
    await lo.page.getByRole('checkbox', { name: `Välj ${nils.username}` }).click();
    await giver.button('Ge bort 1 kort').click();
    // If the answer to the first press was lost, the next one shows that the card was given
    // already.
    const isGiven = /Ditt kort är på väg!|Det gick igenom redan förra gången/;
    await expect(giver.text(isGiven)).toBeVisible();
  });
  await lo.page.getByRole('alertdialog').getByRole('button').first().click();
  lo.copies = 2;

  await nils.insists(async (expect) => {
    if (!(await taker.overlay.isVisible())) await taker.opens();
    await expect(taker.overlay).toContainText(lo.username);
  });
  const thanks = async (expects: typeof expect) => {
    // A hidden overlay means that an earlier press has worked, so there is nothing left to press.
    if (await taker.overlay.isVisible()) await taker.button('Åh, tack!').click();
    await expects(taker.overlay).toBeHidden();
  };
  // `toBeHidden` also passes when the overlay isn't there at all. A restart could remove it
  // without any thanks, so only the press is repeated.
  await nils.insists(thanks, { onlyPresses: true });
  nils.copies = 1;
}

async function miloIsKeptOut({ milo, groupId, lo, control }: Evening) {
  const { page } = milo;
  // Each pair holds the screen that Milo asks for and the one where he must end up.
  for (const [path, end] of [
    ['/prediction/3', '/feed/init'],
    ['/account/Friends', '/account/profile_select'],
    ['/prediction/start', '/feed/init'],
    ['/account/avatar', '/account/profile_select'],
    [`/groups/${groupId}/isChat`, '/feed/init'],
    [`/friend/${lo.userId}`, '/feed/init'],
  ]) {
    await milo.insists(async (expect) => {
      await goTo(page, path);
      await isAt(page, end);
      await expect(asksGuardian(page)).toBeVisible();
    });
    await page.keyboard.press('Escape');
    // The prompt must be gone before the next path, or its check could pass on the old prompt.
    await expect(asksGuardian(page)).toHaveCount(0);
  }
  for (const presses of [
    ['MER', 'Kvinto quiz'],
    ['GRUPPER', 'Skapa grupp'],
  ]) {
    await milo.insists(async (expect) => {
      await goTo(page, '/feed/init');
      for (const name of presses) await button(page, name).click();
      await expect(asksGuardian(page)).toBeVisible();
    });
    await page.keyboard.press('Escape');
    await isAt(page, '/feed/init');
  }

  // The services must refuse Milo too, if a call with his valid token doesn't come from a screen.
  const asks = async ({ userId }: Guest, path: string, data?: object) => {
    const { accessToken } = await control.post('user', { userId });
    const headers = { Authorization: `Bearer ${accessToken}` };
    // Requests made through `page.request` don't pass the routes of the page, so the storm can't
    // make these fail.
    return page.request.fetch(path, { method: data ? 'POST' : 'GET', headers, data });
  };
  const query = `{ CHATgetGroupMessages(groupId: "${groupId}") { items { content } } }`;
  // Lo's same query must get through first. Otherwise a query that is refused for everybody would
  // look as if Milo had been kept out.
  expect(await (await asks(lo, '/graphql', { query })).text()).not.toContain('Unauthorized');
  expect(await (await asks(milo, '/graphql', { query })).text()).toContain('Unauthorized');
  const { userId } = milo;
  const looks = { name: 'Klassen', mission: '', open: true, icon: 2, color: 0 };
  const group = { userId, owner: userId, members: [], ...looks };
  expect((await asks(milo, '/groups/creategroup', group)).status()).toBe(403);
  expect((await asks(milo, '/quiz/initrandom')).status()).toBe(403);
}

/**
 * The acts of the evening in order. Each opens its own screens, and notes in `evening` what they
 * have said was done. So between two acts pages may reload, tokens expire and sockets close.
 */
export const acts: [name: string, play: (evening: Evening) => Promise<unknown>][] = [
  ['Nils registers, Lo and Milo sign in', everybodyArrives],
  ['he finds her, and they become friends', theyBecomeFriends],
  ['she invites him to a group', sheInvitesHim],
  ['they chat', theyChat],
  ['they predict', theyPredict],
  ['the first song is on stage', songIsOnStage(301, 5, 3)],
  ['the second song is on stage', songIsOnStage(302, 1, 5)],
  ['each reads of the other’s fifth heart', fifthHeartsAreInTheFeed],
  ['they decide what others may see', theyDecideWhatOthersSee],
  ['Milo is kept out', miloIsKeptOut],
  ['the results come', resultsCome],
  ['she gives him a card', sheGivesACard],
  ['they play a quiz to its end', theyPlayAQuiz],
];
