/**
 * What a viewer accepts by sharing what they have watched in Vidora, the maker's app for video. For
 * the link at the end, pass `build.accountPage` as `address`.
 */
export const SHARING_TEXT = `Följande information delas från Vidora om du godkänner inställningen:

- Vilka titlar du har tittat på.
- När du tittade senast.
- Hur långt in i titeln du har tittat.

Du kan alltid ändra denna inställning i efterhand om du går in på “Inställningar” här i Dadaravurov.

Läs mer om hur Brakko hanterar dina personuppgifter [link ext="{{address}}"]på denna sida.[/link]`;
