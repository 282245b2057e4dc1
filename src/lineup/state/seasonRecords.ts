/** The records of a season, as every screen reads them. */

export interface SeasonInfo {
  seasonId: number;
  programId: number;
  /**
   * Two letters for the season's TV programme. They choose the texts about the voting rounds
   * (`useProgramTexts`).
   */
  short: string;
  name: string;
  cover: string;
  logo: string | false;
  settings: {
    /** 1 once the start order is published. */
    startOrder: 0 | 1;
    /** 1 if artists sing for their countries. */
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
  /**
   * What each place in the results leads to: 1 is the final, 2 the qualification, 3 is out. In the
   * final, the value is the place itself. -1 means that nobody can predict the place.
   */
  positions: Record<string, number>;
  /**
   * How an entry's phone numbers begin: `phone_1` for the usual one, `phone_2` for the one that
   * costs more.
   */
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

/** A song in a competition, and who sings it. */
export interface Entry {
  entry_id: number;
  contestant_id: number;
  competition_id: number;
  start_number: number;
  phone_round1?: string;
  phone_round2?: string;
  contestant?: Contestant;
}

export interface HostProfile {
  profile_id: number;
  name: string;
  title: string;
  info_text: string;
  video_url: string;
  video_id: string;
  video_end_date: string;
}

/**
 * The names of somebody's pictures, such as "31_square-1": 31 is the id of an artist or a host, and
 * 1 the picture's version.
 */
export interface ImageNames {
  square?: string;
  rect?: string;
  live?: string;
  card?: string;
}

export type Images = Record<string, ImageNames>;

export interface Season {
  /** Empty until a season is loaded. */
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

/** A short message to everybody, with a link into the app. */
export interface Teaser {
  link: string;
  body: string;
}

/** An empty record, for an id that isn't in the season: every field is `undefined`. */
export type Nothing<Details> = { [Field in keyof Details]?: undefined };
