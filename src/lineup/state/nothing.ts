/** An empty record, for an id that the season lacks: every field reads as undefined. */
export type Nothing<Details> = { [Field in keyof Details]?: undefined };
