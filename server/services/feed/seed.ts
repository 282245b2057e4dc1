/*
 * Builds the posts that a world starts with, as plain records that `keptPost` can take in. Rows
 * give an age in minutes instead of a date, and `postsOf` counts it back from `now`, so the posts
 * are equally fresh whenever a world is seeded. Small helpers make the senders, content blocks,
 * reactions and polls that are spread into the rows. Global posts and user posts share `postsOf`
 * but are kept in separate maps by the records module.
 */
import { inSeconds } from '../../contest/time';
import type { JsonRecord } from '../../wire/json';
import { HERE } from '../../wire/here';

/**
 * Both are in minutes, like `minutesAgo`: `DAY + 4 * HOUR` is 1440 + 240 = 1680.
 */
const [HOUR, DAY] = [60, 24 * 60];

/**
 * The schema declares `content` as a string, so the blocks are sent as JSON text rather than as a
 * list. `presentSong` builds its posts with this too.
 */
export const blocks = (...list: JsonRecord[]) => JSON.stringify(list);
export const text = (content: string) => ({ type: 'text', content });
/**
 * Apart from `image`, because the post `queue` puts this text between double brackets in plain
 * content instead of in a block.
 */
const picture = (name: string) => `${HERE}/images/posts/${name}.jpg,750,500`;
const image = (name: string) => ({ type: 'image', content: picture(name) });
const video = (id: string) => ({ type: 'video', id });

/**
 * The type and sender stay the same and only the programme varies. `FEEDlistGlobalPosts` filters
 * by it, and posts with the programme `news` pass whatever programmes are asked for.
 */
const news = (program: string) => ({ type: 'BRAKKO_NEWS', userId: 'editors', program });
/**
 * `presentSong` posts with the same type and user id, so unfollowing 900 hides these posts and the
 * song introductions alike.
 */
const host = { type: 'PROFILE', userId: '900', program: 'kv' };
/**
 * The type `ARTIST` makes the sender one that can be unfollowed. The id is sent as a string, and
 * `follows` turns it back into a number to compare it.
 */
const artist = (id: number, a: string, s: string) => ({
  type: 'ARTIST',
  userId: String(id),
  program: 'kv',
  senderHeader: JSON.stringify({ a, s, icon: `${HERE}/images/${id}_square-1-246.jpg` }),
});
const liv = artist(31, 'Liv Stjärnholm', 'Tusen trianglar');

/**
 * The reactions to a post: how many people have reacted, and in `by` the reactions of some of them,
 * by user id.
 */
const liked = (numLikes: number, by: Record<string, number> = {}) => ({
  numLikes,
  likes: { friendIds: Object.keys(by), reactions: [by] },
});

/**
 * `sender` and `more` are both spread into the post, so `more` can hold reactions, a poll or a
 * replacement for a default.
 */
type Row = [id: string, minutesAgo: number, sender: JsonRecord, content: string, more?: JsonRecord];

const postsOf = (now: number, rows: Row[]) =>
  rows.map(([id, minutesAgo, sender, content, more]) => {
    // `now` is in milliseconds and a minute has 60,000 of them: a post 5 minutes old is dated
    // 300,000 before `now`.
    const createdAt = new Date(now - minutesAgo * 60_000).toISOString();
    // The order of the spreads matters, since later fields win. `comp` is 3 unless a row says
    // otherwise, as `oldvote` does with 2.
    return { id, createdAt, comp: 3, content, ...sender, ...more };
  });

export function seededGlobalPosts(now: number): JsonRecord[] {
  // `counts` maps the text of each answer to its votes so far. A negative `minutesLeft` makes a
  // poll that has closed already: `snacks` ended a day before `now`.
  const poll = (
    pollId: string,
    question: string,
    minutesLeft: number,
    counts: Record<string, number>,
  ) => {
    // Numbers the values from 1, in order. For `dance`, the answers become
    // `{"1":"Disco","2":"Ballad","3":"Gitarrsolo"}` and the results `{"1":12,"2":7,"3":4}`.
    // Viewers answer with these numbers.
    const numbered = (values: unknown[]) =>
      JSON.stringify(Object.fromEntries(values.map((value, place) => [place + 1, value])));
    // `Object.keys` and `Object.values` go through an object in the same order, so a number stands
    // for the same answer in both texts.
    const [answers, results] = [Object.keys(counts), Object.values(counts)].map(numbered);
    // In seconds, because `FEEDcreatePollAnswer` multiplies it by 1000. `dance` has 140 minutes
    // left, which adds 8400.
    const endTime = inSeconds(now) + minutesLeft * 60;
    // The id is needed inside `poll` as well, since that is where an answer's poll is looked up.
    return { pollId, poll: { pollId, question, answers, results, endTime, showResults: true } };
  };
  // Easier to read than what the formatter makes of it.
  // prettier-ignore
  return postsOf(now, [
    ['welcome', 1, news('kv'), blocks(image('stage'),
      text('God kväll från Kvarnhamn! Sju låtar, elva vindmaskiner och ett fullsatt Kupolen. Nu kör vi!')), liked(128, { signe: 1 })],
    ['dance', 3, news('kv'), blocks({ type: 'poll' }),
      { ...liked(17), ...poll('dance', 'Vad dansar ni helst till?', 2 * HOUR + 20, { Disco: 12, Ballad: 7, Gitarrsolo: 4 }) }],
    ['liv', 5, liv, blocks(text('Vi räknade en sista gång: 998 trianglar. De två som fattas får ni vara. Så här lät genrepet!'), video('clip31')),
      liked(41, { vera: 1, otto: 3 })],
    ['mimmi', 8, host, blocks(text('Manuskorten är räknade och klackarna tejpade :relaxed: Allt om kvällen hittar du på https://kvintora.example/ikvall och sen ses vi i rutan :heart:')), liked(64, { vera: 2 })],
    ['ask', 12, { ...news('kv'), type: 'CHAT' }, 'Undrar du något om paljetter, nerver eller tonartshöjningar? Liv svarar på allt direkt efter sitt nummer.\nCHAT?lr1&videoId=clip31'],
    ['greenroom', 25, news('bs'), blocks(image('greenroom'),
      text('Läget i green room: tre nervösa, en som sover och noll ostbågar kvar.')), liked(86, { otto: 2 })],
    ['jonatan', 40, artist(32, 'Jonatan Ekoberg', 'Ropa så svarar jag'),
      blocks(text('Jag ropade på soundchecken och det var faktiskt någon som svarade. Tack, Bosse i ljusriggen!'), video('clip32')), liked(33)],
    ['afterparty', 55, news('ef'), blocks(text('När konfettin har landat tar vi över. Skicka in din fråga till kvällens vinnare redan nu!'),
      { type: 'chat', id: 'lr1&videoId=clip31' }), liked(22)],
    ['queue', 95, news('news'), `[[${picture('audience')}]]Kön till Kupolen ringlar ända ner till färjan. Först i ledet står fyra vänner som har värmt upp refrängerna sedan i gryningen.`, liked(57, { signe: 6 })],
    ['vindstilla', 3 * HOUR, artist(34, 'Vera Vindstilla', 'Orkan i ett vattenglas'),
      blocks(text('Hårda kastbyar väntas på första raden i kväll. Håll i frisyren.')), liked(48, { vera: 1 })],
    ['hearts', 5 * HOUR, news('lk'), blocks(image('little'),
      text('Kvällens pyssel: klipp ett hjärta av trianglar och vifta med det när din favorit sjunger! :scissors:')), liked(39)],
    ['kvist', 8 * HOUR, artist(35, 'Kusinerna Kvist', 'Sommarstugeblues'),
      blocks(text('Mormor har stickat scenkläderna. Det är varmt, det kliar och vi har aldrig varit stoltare.')), liked(112, { otto: 1, signe: 1 })],
    ['rehearsal', DAY, news('bs'), blocks(image('rehearsal'),
      text('Första repet är avklarat. Rökmaskinen fick stående ovationer och ett eget omklädningsrum.')), liked(45)],
    ['amir', DAY + 4 * HOUR, artist(36, 'Amir Gryningsson', 'Första bussen hem'),
      blocks(text('Missade bussen till repetitionen. Ja, jag hör själv hur det låter.')), liked(73, { vera: 2 })],
    ['snacks', 2 * DAY, news('ef'), blocks({ type: 'poll' }),
      { ...liked(9), ...poll('snacks', 'Vad står på soffbordet på lördag?', -DAY, { Popcorn: 212, Tacos: 340, 'Bara fjärrkontrollen': 48 }) }],
    ['rut', 2 * DAY + 6 * HOUR, artist(37, 'Rut Raketgren', 'Nedräkning'), blocks(text('Tre dagar kvar. Två klänningar att välja på. En raket som inte går in genom dörren.')), liked(1)],
    ['cards', 3 * DAY, host, blocks(image('host'), text('Ny stad, ny scen, samma fjärilar i magen. Hej Kvarnhamn, var har ni ert bästa kafé?')), liked(91, { signe: 1 })],
    ['triangles', 4 * DAY, liv, blocks(text('Någon frågade varför just trianglar. Jag försökte med cirklar, men låten tog aldrig slut.')), liked(29)],
    ['robot', 5 * DAY, news('lk'), blocks(text('Vår robot har övat hela veckan och kan nu klappa i takt. Nästan.')), liked(0)],
    ['tickets', 6 * DAY, news('news'), blocks(text('De sista biljetterna till Kvarnhamn gick åt på fyra minuter. Bästa platsen är ändå soffan: där finns det påfyllning.')), liked(14)],
  ]);
}

/**
 * These reach only the sender and the sender's friends, through `userFeed`. The `REACTION_` types
 * occur here but can't be created by a viewer, as `FEEDcreateUserPost` refuses them.
 */
export function seededUserPosts(now: number): JsonRecord[] {
  // Turned into text because a user post's `content` is a string too.
  const trophy = JSON.stringify({
    code: 38,
    image_unlocked: `${HERE}/images/trophies/38.png`,
    description_unlocked: 'Gav en låt fem hjärtan',
  });
  const by = (userId: string, type: string) => ({ userId, type });
  return postsOf(now, [
    ['clap', 14, by('vera', 'REACTION_CLAP'), '{}'],
    ['vote', 16, by('otto', 'VOTE'), '301', liked(2, { vera: 1, signe: 3 })],
    ['checkin', 32, by('vera', 'CHECKIN'), '{"id":"ARENA-3"}', liked(3, { otto: 6 })],
    ['blown', 45, by('otto', 'REACTION_BLOWN'), '{}'],
    [
      'winner',
      2 * HOUR,
      by('signe', 'REACTION_WINNER'),
      '{"contestant":34}',
      liked(1, { vera: 1 }),
    ],
    ['trophy', 6 * HOUR, by('otto', 'TROPHY'), trophy],
    ['cry', DAY + HOUR, by('signe', 'REACTION_CRY'), '{}'],
    ['oldvote', 6 * DAY + 23 * HOUR, by('vera', 'VOTE'), '206', { comp: 2 }],
  ]);
}
