import { clockOf, DAY, dayOf, MINUTE } from '../../contest/time';

/*
 * What the groups have written. A number says how many days ago the lines below it were written. A
 * line is "who | what", and may have reactions and the kind of message after that.
 */
const talk: Record<string, string> = {
  soffan: `
    9
    vera | [b]VeraVisslar[/b] gick med i gruppen. | | ANNOUNCEMENT_JOINED_GROUP
    otto | [b]Ottofon[/b] gick med i gruppen. | | ANNOUNCEMENT_JOINED_GROUP
    lo | Välkomna! Här får man tycka vad man vill, bara man har fel på ett trevligt sätt.
    vera | Äntligen någonstans att skrika i skrift | lo 2
    otto | Hur stänger man av plinget?
    otto | Glöm det, det var mikron.
    ines | Jag lånar soffhörnet en vecka, sedan åker jag till fjällen. Heja Tilda Frostnäs!
    lo | Soffgruppen | | ANNOUNCEMENT_NAME_CHANGE
    vera | Bättre än "Grupp 1", det medger jag.
    8
    lo | Har ni hört Regnbron än? Jag har haft den i huvudet sedan i lördags.
    vera | Tonartshöjningen!
    vera | Jag tappade en tallrik. | otto 4, lo 4
    otto | Farfars synth var bättre. Riktiga instrument.
    lo | Otto, det är en synth.
    otto | En riktig synth. | vera 2
    lo | 14 | | ANNOUNCEMENT_ICON_CHANGE
    ines | [b]InesG[/b] lämnade gruppen. | | ANNOUNCEMENT_LEFT_GROUP
    7
    vera | {"cid":2,"prediction":{"1":206,"2":202,"3":204,"4":201,"5":207,"6":203,"7":205}} | | SHARE_PREDICTION
    otto | Modigt att sätta DJ Havregryn sist.
    vera | Ingen vill ha frukost klockan fyra.
    lo | Nu börjar det! Alla på plats?
    otto | Paraply för två, och så står han där ensam. Sorgligt.
    vera | Jag räknade bara till nio sorters neon
    vera | Tio
    vera | Där kom den elfte! | lo 1
    lo | Elmer cyklar på riktigt. På scenen. Utan broms.
    otto | Det där kan inte vara försäkrat.
    lo | FINAL! Jag sa ju det! | vera 1, otto 7
    6
    vera | {"cid":2,"result":[{"206":1},{"202":1},{"204":1},{"201":1},{"207":1},{"203":1},{"205":1}],"score":70} | otto 7 | SHARE_PREDICTION_RESULTS
    otto | Sju av sju. Vem känner du på tv?
    vera | Jag lyssnar, Otto. Du borde prova.
    lo | Hur tippade du då?
    otto | I startordning. Det är ett system.
    4
    lo | Veckans låtar är ute. Tusen trianglar låter som en geometrilektion, fast bra.
    otto | Vem är Den Hemliga Hatten?
    vera | Det är liksom det som är grejen
    otto | Jag tror att det är min tandläkare. Samma sätt att säga "gapa". | lo 2, vera 3
    lo | Vera, du har en namne i år!
    vera | Orkan i ett vattenglas. Hon har alltså träffat min familj.
    1
    vera | {"date":"{next week}","time":"20:00","ending":"22:30"} | | ANNOUNCEMENT_PARTY
    vera | Nästa vecka ses vi hos mig. Jag har köpt en filt till.
    lo | Och i morgon hos mig! Porten kärvar, så dra hårt.
    otto | Får hunden följa med?
    lo | Om han inte ylar i balladerna.
    otto | Han ylar bara när det är falskt.
    vera | Då blir det en lång kväll för honom
    vera | Vi ses i soffan! | lo 2, vera 2, otto 6
    0
    lo | I kväll smäller det. Har ni tippat?
    vera | Sedan i tisdags.
    otto | Systemet ligger fast.
    lo | Jag velar mellan Första bussen hem och Nedräkning.
    vera | Rut har pyroteknik
    vera | Man röstar inte emot pyroteknik | lo 7
    otto | Sommarstugeblues blir kvällens skräll. Kom ihåg var ni läste det först.
    lo | Noterat. Skärmdumpat. Inramat.
    lo | Tacosen är klar om tjugo minuter.
    vera | Jag sitter på bussen nu!
    vera | Har med mig glitterhattar till alla, även hunden
    otto | Han tackar.
    otto | Vem tar med chips?`,
  koren: `
    5
    tuva | [b]tuvatjo[/b] gick med i gruppen. | | ANNOUNCEMENT_JOINED_GROUP
    vera | Välkommen, Tuva! Vi behövde en sopran.
    signe | Vi behövde någon som kan texten.
    lo | Jag kan alla texter. Bara inte till rätt låt. | signe 2
    2
    vera | Övning vid kaffemaskinen i morgon kvart i tio.
    vera | Vi tar Ropa så svarar jag, i kanon.
    signe | Ekonomi har bett oss stänga dörren den här gången.
    lo | Ekonomi sjöng med sist. Jag såg det.
    tuva | Jag tar med kardemummabullar och en stämgaffel! | vera 1, lo 1
    0
    vera | {"date":"{today}","time":"{half an hour ago}","ending":"{in three and a half hours}"} | | ANNOUNCEMENT_PARTY
    vera | Uppsjungning pågår. Grannen har redan knackat.
    signe | I takt?
    lo | Då är han med i kören.
    vera | Alla tar andra stämman i refrängen
    signe | Vem tar då den första?`,
  gatan: `
    3
    signe | Garaget är städat och duken är uppe.
    signe | Det är ett lakan, men ett struket.
    signe | Ta med egen stol.
    1
    signe | Den som lånade min skarvsladd i somras får gärna råka hitta den nu.
    signe | Tack, den låg i brevlådan.
    0
    signe | Värmefläkten är på.
    signe | Vi är fjorton personer och en kanin.
    signe | Kaninen håller på Den Hemliga Hatten.
    signe | Lo, det finns en pall kvar om du ångrar dig!`,
};

/**
 * The user id under which the TV programme writes into the chat of a watch party. The app shows
 * none of these messages.
 */
export const PROGRAMME = 'BRAKKO';
/**
 * The group that has a watch party when the backend starts. The programme has written more than a
 * page of messages into its chat. So the app finds nothing to show on the first page, and must read
 * on.
 */
const PARTYING = 'koren';
const EVENTS = 30;

/**
 * When older messages were written: five past seven on a winter's evening in Sweden, here in UTC.
 */
const EVENING = (18 * 60 + 5) * MINUTE;

function withTimes(content: string, now: number): string {
  const clock = (minutes: number) => clockOf(now + minutes * MINUTE);
  return content
    .replace('{today}', dayOf(now - 30 * MINUTE))
    .replace('{next week}', dayOf(now + 7 * DAY))
    .replace('{half an hour ago}', clock(-30))
    .replace('{in three and a half hours}', clock(210));
}

function reactionsIn(given?: string): string | null {
  const pairs = given ? given.split(', ').map((one) => one.split(' ')) : null;
  return pairs && JSON.stringify(pairs.map(([who, code]) => ({ [who!]: Number(code) })));
}

/** The messages of the TV programme, all newer than those of the members. */
const seededEvents = (groupId: string, now: number) =>
  Array.from({ length: EVENTS }, (_, index) => ({
    id: `${groupId}-event-${index}`,
    groupId,
    memberId: PROGRAMME,
    content: 'Snart börjar det!',
    messageType: null,
    reactions: null,
    createdAt: new Date(now - (EVENTS - index) * 1000).toISOString(),
  }));

/** A group's messages, oldest first. Today's are from the half hour before the backend started. */
export function seededMessages(groupId: string, now: number) {
  let at = 0;
  const lines = (talk[groupId] ?? '').split('\n').filter((line) => line.trim());
  const written = lines.flatMap((line, index) => {
    const [memberId = '', content, reactions, kind] = line.split('|').map((part) => part.trim());
    if (content === undefined) {
      const daysAgo = Number(memberId);
      at = daysAgo ? now - (now % DAY) - daysAgo * DAY + EVENING : now - 30 * MINUTE;
      return [];
    }
    const createdAt = new Date(at).toISOString();
    at += 2 * MINUTE;
    return {
      id: `${groupId}-message-${index}`,
      groupId,
      memberId,
      content: withTimes(content, now),
      messageType: kind ?? null,
      reactions: reactionsIn(reactions),
      createdAt,
    };
  });
  return groupId === PARTYING ? [...written, ...seededEvents(groupId, now)] : written;
}
