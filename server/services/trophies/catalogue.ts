import type { TrophyLook } from '../../../art/served/trophyArt';
import { seasons } from '../../seed';
import { RANKS, rankTrophy } from './rankTable';

export interface Trophy {
  code: number;
  /** The key of the rule by which it is won. */
  rule?: string;
  locked: string;
  won: string;
  look: TrophyLook;
  /** The ids of the items for the avatar that the trophy unlocks. */
  unlocks?: number[];
}

type Row = [
  code: number,
  rule: string,
  locked: string,
  won: string,
  motif: TrophyLook['motif'],
  number?: number,
];

/**
 * A trophy has the colour of a viewer group. Its code decides which one, so that trophies with
 * neighbouring codes never look alike.
 */
const trophiesOf = (rows: Row[]): Trophy[] =>
  rows.map(([code, rule, locked, won, motif, number]) => ({
    code,
    ...(rule && { rule }),
    locked,
    won,
    look: { motif, number, group: ((code * 3) % 7) + 1 },
    ...(code === 23 && { unlocks: [505] }),
  }));

export const START = 1;
export const KIOSK = 40;
export const [runningSeason] = seasons;

const inEachCompetition = (row: (cid: number, name: string) => Row) =>
  runningSeason.competitions.map(({ name }, index) => row(index + 1, name));

// Keep the texts short: the narrowest phone has room for only two short lines.
export const seasonTrophies = trophiesOf([
  ...inEachCompetition((cid, name) => [
    20 + cid,
    `${cid}_vote`,
    `Rösta i ${name}`,
    `Röstade i ${name}`,
    'heart',
    cid,
  ]),
  [28, 'arena_checkin', 'Checka in på arenan', 'Var på plats i arenan', 'pin'],
  [29, 'vote_all', 'Rösta i alla program', 'Röstade i alla program', 'cup'],
  [30, 'all_correct_predictions', 'Tippa alla rätt', 'Tippade alla rätt', 'star'],
  ...inEachCompetition((cid, name) => [
    30 + cid,
    `${cid}_pred`,
    `Tippa ${name}`,
    `Tippade ${name}`,
    'crystal',
    cid,
  ]),
  [38, 'gave_5_hearts', 'Ge en låt fem hjärtan', 'Gav en låt fem hjärtan', 'like', 5],
  [39, 'gave_winner_5', 'Ge en finalist fem hjärtan', 'Gav en finalist fem hjärtan', 'cup', 5],
  [KIOSK, '', 'Hitta kiosken', 'Hittade kiosken', 'pin'],
]);

export const stickyTrophies = trophiesOf([
  [START, '', 'Kom igång', 'Kom igång med Kvintora', 'phone'],
  [2, 'who_you_are', 'Berätta vem du är', 'Fyllde i profilen', 'person'],
  [3, 'friends_5', 'Få 5 vänner', 'Fick 5 vänner', 'people', 5],
  [4, 'friends_20', 'Få 20 vänner', 'Fick 20 vänner', 'people', 20],
  [5, 'friends_50', 'Få 50 vänner', 'Fick 50 vänner', 'people', 50],
  [50, 'wootprediction', 'Gör ett perfekt tips', 'Gjorde ett perfekt tips', 'crystal'],
  [51, 'profile', 'Ändra din profil', 'Ändrade profilen', 'person'],
  [52, 'validated_email', 'Bekräfta din e-post', 'Bekräftade e-posten', 'phone'],
  [53, 'song', 'Välj en favoritlåt', 'Valde en favoritlåt', 'heart'],
  [54, 'submitted_survey', 'Svara på en enkät', 'Svarade på en enkät', 'question'],
  [55, 'like_artistpost', 'Gilla ett artistinlägg', 'Gillade ett artistinlägg', 'like'],
  [56, 'like_friendpost', 'Gilla en väns inlägg', 'Gillade en väns inlägg', 'like'],
  [57, '100_likes', 'Gilla 100 inlägg', 'Gillade 100 inlägg', 'like', 100],
  [58, 'joined_group', 'Gå med i en grupp', 'Gick med i en grupp', 'people'],
  [59, 'created_party', 'Bjud in till tv-fest', 'Bjöd in till tv-fest', 'gift'],
  [60, 'attended_party', 'Gå på en tv-fest', 'Gick på en tv-fest', 'television'],
  [61, 'sent_group_mess', 'Skriv i en gruppchatt', 'Skrev i en gruppchatt', 'bubble'],
  [
    62,
    'group_4_predictions_made',
    'Var fyra som tippar ihop',
    'Var fyra som tippade ihop',
    'crystal',
    4,
  ],
  [63, 'invited_groups_5', 'Var med i 5 grupper', 'Med i 5 grupper', 'bubble', 5],
  [64, 'invited_groups_10', 'Var med i 10 grupper', 'Med i 10 grupper', 'bubble', 10],
  [65, '50_cards', 'Samla 50 kort', 'Samlade 50 kort', 'card', 50],
  [66, '100_cards', 'Samla 100 kort', 'Samlade 100 kort', 'card', 100],
  [67, '500_cards', 'Samla 500 kort', 'Samlade 500 kort', 'card', 500],
  [68, '1000_cards', 'Samla 1000 kort', 'Samlade 1000 kort', 'card', 1000],
  [69, '200_samecard', 'Få 200 av samma kort', 'Fick 200 av samma kort', 'card', 200],
  [70, 'complete_cardseries', 'Fyll ett helt album', 'Fyllde ett helt album', 'cup'],
  [71, 'got_9_cards_in_one_go', 'Få 9 kort på en gång', 'Fick 9 kort på en gång', 'card', 9],
  [72, 'streak_card', 'Få ett bonuskort', 'Fick ett bonuskort', 'star'],
  [73, 'shared_5_cards', 'Ge bort 5 kort', 'Gav bort 5 kort', 'gift', 5],
  [74, 'shared_25_cards', 'Ge bort 25 kort', 'Gav bort 25 kort', 'gift', 25],
  [75, 'chatted_artist', 'Ställ en fråga i sändning', 'Frågade i sändning', 'question'],
  [76, 'created_group', 'Skapa en grupp', 'Skapade en grupp', 'people'],
]);

export const rankTrophies = trophiesOf(
  RANKS.map((rank) => [
    rankTrophy(rank),
    '',
    `Nå nivå ${rank}`,
    `Nådde nivå ${rank}`,
    'star',
    rank,
  ]),
);

/** In the order in which the app shows them. */
export const categories: [name: string, trophies: Trophy[]][] = [
  [`Säsong ${runningSeason.id}`, seasonTrophies],
  ['Sticky', stickyTrophies],
  [
    'Säsong 4',
    trophiesOf([
      [81, '', 'Rösta i premiären', 'Röstade i premiären', 'heart', 1],
      [82, '', 'Rösta i finalen', 'Röstade i finalen', 'cup', 4],
      [83, '', 'Tippa finalen', 'Tippade finalen', 'crystal', 4],
      [84, '', 'Checka in på arenan', 'Var på plats i arenan', 'pin', 4],
    ]),
  ],
  [
    'Säsong 3',
    trophiesOf([
      [91, '', 'Rösta i finalen', 'Röstade i finalen', 'cup', 3],
      [92, '', 'Tippa finalen', 'Tippade finalen', 'crystal', 3],
    ]),
  ],
  ['Rank', rankTrophies],
];

export const catalogue = new Map(
  categories.flatMap(([, trophies]) => trophies.map((trophy) => [trophy.code, trophy] as const)),
);
