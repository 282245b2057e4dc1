/*
 * Makes up a list of songs by year from Swedish word lists and saves it as JSON. One seeded source
 * feeds the choices in turn, so another seed, list or order of calls changes what follows. The set
 * of titles both rejects repeats and measures how many songs a year still lacks.
 */
import { saveAsset } from '../tools/files';
import { pick, randomFrom, type Chance } from '../tools/random';

interface PastSong {
  year: string;
  artist: string;
  song: string;
}

/**
 * Line breaks around the commas vanish with the spaces, so the lists may wrap freely, while spaces
 * inside a phrase survive. A trailing comma would add an empty word.
 */
const words = (text: string) => text.trim().split(/\s*,\s*/);

const FIRST_NAMES = words(`Agda, Alvar, Berit, Birger, Cissi, Dagny, Ebbe, Edla, Folke, Frans, Gerd,
  Gösta, Hedda, Hilding, Idun, Ivar, Jonna, Jöns, Kajsa, Knut, Lova, Ludde, Majken, Mårten, Nanna, Nisse,
  Olga, Orvar, Pella, Ragnar, Runa, Sixten, Svea, Tekla, Ture, Ulla, Valle, Vilda, Ylva, Åke, Örjan`);
const NAME_STARTS = words(`Dagg, Dimm, Eko, Frost, Glim, Gnist, Hägg, Klöver, Kotte, Lingon, Moln,
  Norrsken, Pärle, Rimm, Skymnings, Snäck, Sälg, Tistel, Trast, Vass, Virvel`);
const NAME_ENDS = words(
  'backe, brygga, dunge, fjäder, glänta, hätta, klang, kvarn, lykta, slinga, tuva, vinge',
);
const BAND_STARTS = words(
  'Brokiga, Dansande, Envisa, Glittrande, Nyvakna, Rastlösa, Sjungande, Vilsna, Yra',
);
const BAND_ENDS = words(
  'Brevbärarna, Ekorrarna, Flyttfåglarna, Grannarna, Kaffekopparna, Kusinerna, Lyktgubbarna, Paraplyerna, Tvillingarna',
);

const THINGS = words(`Blixtar, Bubblor, Dagsmeja, Eldflugor, Fjärilssteg, Glitterregn, Hallonsaft,
  Hjärtklappning, Kanelbullar, Konfetti, Kullerbyttor, Midnattsvals, Morgondimma, Norrskenstango,
  Paljetter, Pappersbåtar, Pusselbitar, Rullskridskor, Snöflingor, Solkatter, Stjärnstoft, Såpbubblor,
  Trumvirvlar, Vykort, Åskmuller`);
const PLACES = words(`bakom kiosken, bland molnen, i backspegeln, i fickan, i hissen, i motvind,
  i trapphuset, längs kajen, på balkongen, på bryggan, på nattbussen, på perrongen, till frukost,
  under granen, vid vägens slut, över hustaken`);
const DOINGS =
  words(`Blunda med mig, Dansa barfota, Hitta hem, Nynna för mig, Ropa mitt namn, Snurra ett varv,
  Stanna en stund, Vinka till mig, Viska det igen, Vissla en vals, Vänta på mig`);
const WHEN =
  words(`en tisdag, före regnet, i april, i gryningen, i oktober, i slow motion, när det snöar,
  om hundra år, till sista bussen`);

/**
 * These come on top of a year's own number and stay out of the set of titles: 1990 gets 16
 * invented songs plus its four from here.
 */
const LIGHTHOUSES: PastSong[] = [
  { year: '1990', artist: 'Åsa Vindflöjel', song: 'Fyrtornet blinkar' },
  { year: '1990', artist: 'Ärlorna', song: 'Fyrtorn i dimma' },
  { year: '1990', artist: 'anka & co', song: 'Mitt fyrtorn' },
  { year: '1990', artist: 'Zäta Zinkvit', song: 'Två fyrtorn' },
  { year: '2001', artist: 'Bo Bärnsten', song: 'Fyrtornsvalsen' },
];

const YEARS_WITHOUT_CONTEST = [1981, 1993];

const songsIn = (year: number) => (year < 1986 ? 12 : year < 2002 ? 16 : 28);

function anyArtist(chance: Chance): string {
  const any = (list: string[]) => pick(list, chance);
  // One draw settles the kind of artist: 0.05 gives a band, 0.15 a singer with a band and 0.5 a
  // singer alone.
  const kind = chance();
  if (kind < 0.12) return `${any(BAND_STARTS)} ${any(BAND_ENDS)}`;
  const singer = `${any(FIRST_NAMES)} ${any(NAME_STARTS)}${any(NAME_ENDS)}`;
  return kind < 0.2 ? `${singer} & ${any(BAND_ENDS)}` : singer;
}

function anyTitle(chance: Chance): string {
  const any = (list: string[]) => pick(list, chance);
  const [start, end] = pick(
    [
      [THINGS, PLACES],
      [THINGS, WHEN],
      [DOINGS, PLACES],
      [DOINGS, WHEN],
      [THINGS, THINGS],
    ],
    chance,
  );
  // Compares the lists themselves, so only the pair of THINGS with THINGS goes on. There the first
  // word is filtered out before the second is picked, which rules out a title that names the same
  // thing twice.
  if (start !== end) return `${any(start)} ${any(end)}`;
  const first = any(start);
  return `${first} och ${any(end.filter((other) => other !== first)).toLowerCase()}`;
}

/** Writes the songs of earlier years, the oldest first. No title comes twice. */
export async function writePastSongs(): Promise<void> {
  const chance = randomFrom(1968);
  const titles = new Set<string>();
  const songs: PastSong[] = [];
  for (let year = 1968; year <= 2024; year++) {
    if (YEARS_WITHOUT_CONTEST.includes(year)) continue;
    const goal = titles.size + songsIn(year);
    // A repeated title leaves the size as it is and costs another round. The lists allow 1500
    // different titles and the years need 1088, so cutting the lists too far would keep this loop
    // from ever ending.
    while (titles.size < goal) {
      const song = anyTitle(chance);
      if (!titles.has(song)) songs.push({ year: String(year), artist: anyArtist(chance), song });
      titles.add(song);
    }
    songs.push(...LIGHTHOUSES.filter((one) => one.year === String(year)));
  }
  saveAsset('pastSongs.json', `[\n${songs.map((song) => JSON.stringify(song)).join(',\n')}\n]\n`);
}
