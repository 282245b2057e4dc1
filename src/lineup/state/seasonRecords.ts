/** A season as every screen reads it. */

export interface SeasonInfo {
  seasonId: number;
  programId: number;
  /** Two letters that pick the season's own texts. */
  short: string;
  name: string;
  cover: string;
  logo: string | false;
  settings: {
    /** 1 once the competitions have their start order. */
    startOrder: 0 | 1;
    /** 1 when artists stand for their countries. */
    includeCountry: 0 | 1;
  };
}

export interface Competition {
  competition_id: number;
  name: string;
  location: string;
  city: string;
  start_time: string;
  rounds: number;
  appVoting: number;
  phoneVoting?: number;
  predictionsAvailable: number;
  participants: number;
  /** What each final place means: 1 to the final, 2 to the qualification, 3 out, -1 nothing. */
  positions: Record<string, number>;
  /** What the phone numbers of all its entries begin with. */
  phone_1?: string;
  phone_2?: string;
  round1Deadline?: string;
  round2Deadline?: string;
  tippaDeadline?: string;
}

export interface Contestant {
  contestant_id: number;
  song_title: string;
  artist_name: string;
  composers_text?: string;
  lyrics_text?: string;
  info_text?: string;
  video_id?: string;
  video_end_date?: string;
  country?: string;
}

/** One contestant's place in one competition. */
export interface Entry {
  entry_id: number;
  contestant_id: number;
  competition_id: number;
  start_number: number;
  phone_round1?: string;
  phone_round2?: string;
  contestant?: Contestant;
}

/** Somebody who leads the show. */
export interface HostProfile {
  profile_id: number;
  name: string;
  title: string;
  info_text: string;
  video_url: string;
  video_id: string;
  video_end_date: string;
}

/** Names of an artist's pictures, each with the version that its file has. */
export interface ImageNames {
  square?: string;
  rect?: string;
  live?: string;
  card?: string;
}

export type Images = Record<string, ImageNames>;

export interface Season {
  /** Empty while no season is known. */
  seasonInfo: Partial<SeasonInfo>;
  competitions: Competition[];
  contestants: Contestant[];
  entries: Entry[];
  images: Images;
}

export interface ResultRow {
  entry_id: number;
  competition_id: number;
  duel_number: number;
  final_position: number;
  number_rounds: number;
}

/** A short message to everybody, with the place in the app that it leads to. */
export interface Teaser {
  link: string;
  body: string;
}

/** An empty record, for an id that the season lacks: every field reads as undefined. */
export type Nothing<Details> = { [Field in keyof Details]?: undefined };
