import type { SeasonSeed } from './contest/seasonFiles';
import { songs3 } from './texts/songs/season3';
import { songs4 } from './texts/songs/season4';
import { songs5 } from './texts/songs/season5';

/*
 * The data that the local backend starts with, all of it invented. Change it as you like and start
 * again. An entry's id is 100 x competition + place in the start order; its artist's id is 10 x
 * competition + place. So if a competition has more than ten songs, two artists may get the same
 * id. Data of a single service is in that service's folder.
 */

export interface Person {
  userId: string;
  name: string;
  username: string;
  age: number;
  color: string;
  /**
   * What they have confirmed, such as "email" or "phone". Their e-mail address is always
   * `<userId>@kvintora.example`.
   */
  accounts: string[];
  phone?: string;
  /** A number that they have entered, but never confirmed. */
  enteredPhone?: string;
  rank?: { rank: number; score: number };
  friends?: string[];
  /** An artist's id, and a song with its artist. */
  favourites?: { favoriteThisYear: string; favoriteSong: string };
  /** What they write about the cards that they want. */
  collecting?: string;
  /** How many hearts they give to every song on stage. */
  hearts?: number;
  /** Has an account, but never registered for the contest. */
  unknownToContest?: boolean;
}

export const people: Person[] = [
  {
    userId: 'lo',
    name: 'Lo Sandvik',
    username: 'LoSandvik',
    age: 34,
    color: '#AC47E8',
    accounts: ['email', 'google', 'phone'],
    phone: '0701740611',
    rank: { rank: 4, score: 180 },
    friends: ['vera', 'otto', 'signe'],
  },
  {
    userId: 'tuva',
    name: 'Tuva Ekholm',
    username: 'tuvatjo',
    age: 27,
    color: '#2096F2',
    accounts: ['email'],
    enteredPhone: '0701740617',
  },
  {
    userId: 'milo',
    name: 'Milo Ekholm',
    username: 'Milodrake',
    age: 11,
    color: '#09E0BA',
    accounts: ['email', 'phone'],
    phone: '0701740612',
  },
  {
    userId: 'ines',
    name: 'Ines Granlund',
    username: 'InesG',
    age: 41,
    color: '#EE2BAD',
    accounts: ['email', 'google', 'phone'],
    phone: '0701740613',
    unknownToContest: true,
  },
  {
    userId: 'vera',
    name: 'Vera Lindell',
    username: 'VeraVisslar',
    age: 36,
    color: '#F14B17',
    accounts: ['email', 'phone'],
    hearts: 2,
    phone: '0701740614',
    rank: { rank: 6, score: 350 },
    friends: ['fan3', 'fan4', 'fan5'],
    collecting: 'Allt med glitter',
    favourites: {
      favoriteThisYear: '34',
      favoriteSong: 'Månsken över macken - Odessa Vingåker-Blom',
    },
  },
  {
    userId: 'otto',
    name: 'Otto Björke',
    username: 'Ottofon',
    age: 52,
    color: '#82BE00',
    accounts: ['email', 'phone'],
    hearts: 5,
    phone: '0701740615',
  },
  {
    userId: 'signe',
    name: 'Signe Dahlstig',
    username: 'signalsigne',
    age: 68,
    color: '#FFA000',
    accounts: ['email', 'phone'],
    phone: '0701740616',
    rank: { rank: 9, score: 640 },
  },
];

/**
 * The contest's programme and three others. `newsPush` and `postsPush` are the bits for their push
 * messages in `pushTopics`, the number that says which messages a viewer wants.
 */
export const programs = [
  { name: 'Kvintora', short: 'kv', newsPush: 8, postsPush: 16 },
  { name: 'Efterfesten', short: 'ef', newsPush: 32, postsPush: 64 },
  { name: 'Bakom scenen', short: 'bs', newsPush: 128, postsPush: 256 },
  { name: 'Lilla Kvintora', short: 'lk', newsPush: 512, postsPush: 1024 },
];

/**
 * The contest's seasons. The `songs` of a competition have one line for each song: artist | song |
 * country | writers. The lyrics are in `texts/songs/`.
 */
export const seasons: SeasonSeed[] = [
  {
    id: 5,
    yearsAgo: 0,
    startOrder: true,
    includeCountry: false,
    /** The competition that is on air when the backend starts. */
    onAir: 3,
    pictures: 1,
    texts: songs5,
    /** By the artist's id: 1 for a video that the app may show, -1 for one that has expired. */
    videos: { 31: 1, 32: -1 },
    competitions: [
      {
        name: 'Deltävling 1',
        venue: 'Lysmaskhallen',
        city: 'Norrvinge',
        result: [103, 107, 101, 105, 102, 104, 106],
        songs: `
          Tilda Frostnäs | Hallon i november | no | T. Frostnäs, P. Moberget
          Kapten Karamell | Bromsa inte nu | fi | R. Karamelli
          Nova Lindvind | Regnbron | se | N. Lindvind, E. Storsten
          Bröderna Takåsen | Farfars synth | se | H. Takåsen, J. Takåsen
          Sanna Glimmerfors | Glitter på grusväg | dk | S. Glimmerfors
          Duo Magnetit | Plus och minus | ee | M. Raudsepp-Tamm, K. Järv
          Isa Kvällsvik | Kvar när ljuset tänds | se | I. Kvällsvik, T. Hagmarsson`,
      },
      {
        name: 'Deltävling 2',
        venue: 'Ångpannan',
        city: 'Sälsund',
        result: [206, 202, 204, 201, 207, 203, 205],
        songs: `
          Melker Stormhatt | Paraply för två | gb | M. Stormhatt
          Zoe Almvind | Elva sorters neon | es | Z. Almvind, L. Cortanova
          Trio Tranbär | Myrstigen | se | Trad. idé, arr. Trio Tranbär
          Otilia Sjöglans | Djupt vatten, lätta steg | is | O. Sjöglans, B. Hraunsdal
          DJ Havregryn | Frukost klockan fyra | de | G. Haferkorn
          Elmer Nattviol | Cykel utan broms | nl | E. Nattviol, D. van der Wieden
          Signe & Signalerna | Vi hörs på kanal nio | se | S. Radestig`,
      },
      {
        name: 'Deltävling 3',
        venue: 'Kupolen vid kajen',
        city: 'Kvarnhamn',
        /**
         * The last digits of a song's phone number in each round. All other songs use their place
         * in the start order.
         */
        numbers: { 303: ['55', '56'] },
        songs: `
          Liv Stjärnholm | Tusen trianglar | se | L. Stjärnholm, A. Kantberg
          Jonatan Ekoberg | Ropa så svarar jag | no | J. Ekoberg
          Den Hemliga Hatten | Gissa vem | | Okänd
          Vera Vindstilla | Orkan i ett vattenglas | lv | V. Vindstilla, O. Kalnbergs
          Kusinerna Kvist | Sommarstugeblues | se | Släkten Kvist
          Amir Gryningsson | Första bussen hem | fr | A. Gryningsson, C. Dubrume
          Rut Raketgren | Nedräkning | pl | R. Raketgren, W. Kosmalski`,
      },
      {
        name: 'Deltävling 4',
        venue: 'Gamla Spårvagnshallen',
        city: 'Björkköping',
        rounds: 1,
        songs: `
          Lo-Fi Lisbet | Kassettband till dig | se | L. Brusman
          Aron Järvsköld | Hundra mil av grus | fi | A. Järvsköld, V. Kiviranta-Suo
          Selma Syréngård | Balkong mot söder | it | S. Syréngård, F. Solebianco
          Orkester Zigzag | zebra på rymmen | pt | Orkester Zigzag
          Hjördis Dimmerud | Älgar i dimma | se | H. Dimmerud
          Skeppar Skrov | Ångbåten tutar | dk | B. Skrov, L. Kølvand
          Edda Havsfrid | Öppet hav, stängd dörr | is | E. Havsfrid`,
      },
      {
        name: 'Deltävling 5',
        venue: 'Skridskopalatset',
        city: 'Älvstrand',
        hearts: false,
        songs: '',
      },
      { name: 'Finalkval', venue: 'Skridskopalatset', city: 'Älvstrand', songs: '' },
      { name: 'Final', venue: 'Arenan på udden', city: 'Storhamn', songs: '' },
    ],
  },
  {
    id: 4,
    yearsAgo: 1,
    startOrder: true,
    includeCountry: true,
    pictures: 2,
    texts: songs4,
    videos: { 35: -1 },
    competitions: [
      {
        name: 'Deltävling 1',
        venue: 'Lysmaskhallen',
        city: 'Norrvinge',
        songs: `
          Greta Guldregn | Tro på trasten | se | G. Guldregn
          Trond Fjellrapp | Brev från en topp | no | T. Fjellrapp, S. Nibbedal
          Pärlbandet | Hav av knappar | ee | Pärlbandet, L. Nööbik
          Mimosa Mörk | Lampan i tamburen | fi | M. Mörk, O. Hallström-Aho
          Ivar Isbrytare | Rak kurs | dk | I. Isbrytare`,
      },
      {
        name: 'Deltävling 2',
        venue: 'Ångpannan',
        city: 'Sälsund',
        songs: `
          Ruben Rimfrost | Vantar till alla | is | R. Rimfrost, H. Ullardóttir
          Syster Sirap | Sakta men sött | se | E. Siraplund
          Los Limoneros | Gul som solen | es | Los Limoneros
          Klara Klockspel | Kvart över du | de | K. Klockspel, U. Zeigerling
          Tryggve Tuba | Luft nog för två | nl | T. Tuba, A. van Blaasdam`,
      },
      {
        name: 'Final',
        venue: 'Arenan på udden',
        city: 'Storhamn',
        songs: `
          Odessa Vingåker-Blom | Månsken över macken | se | O. Vingåker-Blom, F. Tankgren
          Petter Polstjärna | Norrut igen | no | P. Polstjärna
          Duo Dragspel | Drag i tältet | fr | M. & J. Souffletier
          Bianca Blixt | Ett, två, åska | it | B. Blixt, G. Tuonobello
          Svante Svall | Vågen vände | lv`,
      },
    ],
  },
  {
    id: 3,
    yearsAgo: 2,
    startOrder: false,
    includeCountry: false,
    pictures: 3,
    texts: songs3,
    competitions: [
      {
        name: 'Finalen',
        venue: 'Folkets Cirkus',
        city: 'Granholm',
        /**
         * At the end, the winner sings once more. Here that is the artist of the first song. So
         * this artist has two entries.
         */
        encore: true,
        songs: `
          Ture Tidvatten | Ebb och flod och du | se | T. Tidvatten
          Lovisa Lykta | Lys lite till | fi | L. Lykta, V. Lamppula
          Bagare Bengtzon | Deg i rörelse | dk | B. Bengtzon
          Pelargonerna | Fönsterbrädan | se | Pelargonerna
          Hektor Hovslag | Galopp i moll | no | H. Hovslag, K. Travmoen
          Fru Fjärrkontroll | Byt inte kanal | se | G. Fjärrstrand
          Ilse Igelkott | Mjuk på insidan | de | I. Igelkott
          Kvartett Kvadrat | Fyra hörn | ee | Kvartett Kvadrat, A. Nurkmaa`,
      },
    ],
  },
];

/** How many seconds each part of an evening lasts. */
export const timetable = {
  /** Each song on stage. */
  song: 40,
  /** All songs once more, in short. */
  reprise: 60,
  /** Between the two rounds. */
  counting: 20,
  secondRound: 110,
  result: 20,
  /**
   * Comes twice between two competitions: first the state file still names the old one, and then
   * the next one.
   */
  pause: 10,
};
