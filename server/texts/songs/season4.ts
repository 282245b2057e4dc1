import type { SongTexts } from '../../contest/seasonFiles';

/**
 * A text about each artist, and the lyrics of their song, by the artist's id. Artist 35 has
 * neither.
 */
export const songs4: Record<number, SongTexts> = {
  11: {
    about: `Ornitolog i guldklänning. Greta kan härma fyrtio fåglar och ett kylskåp, och bad publiken att vissla refrängen i stället för att klappa. Hela hallen gjorde det.`,
    lyrics: `
      Hon sitter på masten i motvind och snö
      och säger att våren är här
      Vi tittar på mössor, vi tittar på is
      och kan inte se vad hon ser

      Tro på trasten
      Hon har aldrig haft fel, bara bråttom
      Tro på trasten
      Sjung som om allting var sant

      I morgon så droppar det en gång från taket
      och sen en gång till, och en gång
      Och ingen av oss vill erkänna att det var
      för att hon höll på med sin sång`,
  },
  12: {
    about: `Postbud på fjället i tjugosex år. Har burit fler kärleksbrev än någon annan i landet och aldrig läst ett enda. Det här är svaret som han själv aldrig skickade.`,
    lyrics: `
      Jag skriver med vantar på, förlåt min stil
      Härifrån ser jag ditt hus
      Det är som en smula på duken efter
      en middag för jättar och ljus

      Ett brev från en topp
      till dig som bor längst ner i backen
      Ett brev från en topp
      Jag kommer nog fram före det

      Jag tänkte beskriva hur stort allting är
      men raden tog slut vid ditt namn
      Så viker jag det till ett plan och släpper
      Stå stilla, och räck ut din hand`,
  },
  13: {
    about: `Tre sömmerskor som sjöng i takt med maskinerna tills chefen ställde ut stolar. Scenkläderna har sammanlagt niotusen pärlor. Efter varje spelning är det åttatusen niohundra.`,
    lyrics: `
      Mormor hade ett kakfat av plåt
      Skaka det, så hör du en strand
      Knappar från rockar som ingen minns
      Doppa din hand, doppa din hand

      Hav av knappar, våg efter våg
      En är från den som du liknar mest
      Hav av knappar, vänd på en blå
      Den satt på en kappa på fest

      Ta en och sy fast den där hjärtat är
      Den passar inte, det är det fina
      Så knäpper vi ihop oss, du och jag
      din ena i hålet på min, ja, på min`,
  },
  14: {
    about: `Skådespelare som bara sjunger i tamburer. Akustiken är bäst bland rockar, säger hon. Till deltävlingen byggdes en tambur med fyrtio galgar, och efteråt fick publiken hämta sina kläder på scenen.`,
    lyrics: `
      Du sa att du skulle gå ut med en påse
      Det var i oktober, nu är det april
      Dina skor står och pekar mot dörren
      Jag har inte haft hjärta att flytta dem än

      Lampan i tamburen
      får lysa en natt till
      Lampan i tamburen
      Jag släcker när jag vill

      I går satte någon en nyckel i låset
      Det var fel våning, det var inte du
      Vi skrattade lite, han hade en påse
      Och lampan, den lyser ju nu`,
  },
  15: {
    about: `Kapten på en isbrytare och körledare för besättningen. Har kört fast en enda gång, i en ballad. Räknar inte takter utan sjömil.`,
    lyrics: `
      De säger: gå runt, det är tjockt och det är grått
      De säger att vi borde vända
      Jag ställer min kaffekopp mitt på ett kort
      och drar där en linje till ända

      Rak kurs, rak kurs
      Det knakar, men det är is som är rädd
      Rak kurs, rak kurs
      Bakom oss är havet brett

      Och se hur de kommer, de små och de stora
      på rad i vår ränna mot land
      Det är inte mod att gå först genom isen
      Det är att ha nån bakom sig ibland`,
  },
  21: {
    about: `Stickade vantar till hela publiken, och blev klar på bussen. Låten blev en vintervisa som sjungs på förskolor från kust till kust. Det finns fortfarande en vante kvar. Är den din?`,
    lyrics: `
      En till dig och en till mig
      En till den som glömde sin
      En till statyn på torget, den stora
      med handen rakt ut sen i fjol

      Vantar till alla
      Tummen är det svåra
      Vantar till alla
      Håll i mig, det är halt

      En till björnen, hon vill ha fyra
      En till månen, så hinner den fram
      Och om det blir en över, så häng den på staketet
      Det kommer nån som saknar den, det vet man`,
  },
  22: {
    about: `Driver ett café där ingenting serveras snabbt. Syrran, som stammisarna säger, sjunger varje beställning tillbaka. Hennes längsta ton varade i ett helt påtårsglas.`,
    lyrics: `
      Häll inte på, låt den komma till kanten
      Låt den bli rund innan den faller
      Du har en klocka, jag har en kanna
      Vi får väl se vem som tröttnar först

      Sakta men sött
      Det droppar, det droppar, det når
      Sakta men sött
      Som du när du säger god natt

      Alla har bråttom till bakverk i fönster
      Jag sitter hellre i doften av snart
      Kom med din sked när du slutat att springa
      Jag har sparat det bästa till sist`,
  },
  23: {
    about: `Tre odlare som sjunger för sina citroner varje kväll, i stämmor. Skörden har fördubblats. En forskare kom för att ta reda på varför, och spelar numera bas hemma hos dem.`,
    lyrics: `
      Hon hänger och väntar på nästan och snart
      Hon lyser, fast klockan är en
      Grannen har flyttat sin stol till vår mur
      och läser sin tidning i hennes sken

      Gul som solen, gul, gul, gul
      Sur som en måndag, men bara till jul
      Gul som solen, pressa en till
      Så blir det som sommaren vill

      Tre bröder och kusiner och ett enda träd
      Vi delar på skugga och skratt
      Och faller det en, så får hon som fann den
      en sång och en kaka och hatt

      Gul som solen, gul, gul, gul
      Sur som en måndag, men bara till jul`,
  },
  24: {
    about: `Urmakare med trettio gökur, alla med olika uppfattning. Hon spelar klockspel med fingerborgar och kom en kvart för sent till sin egen deltävling. Med flit, visade det sig.`,
    lyrics: `
      Hos mig är det alltid lite för mycket
      Hos mig är det alltid lite för sent
      En gök säger sex och en annan säger fyra
      och båda ser ut som de menar

      Kvart över du
      Så dags är det jämt
      Kvart över du
      Ställ inte om mig, jag går så

      Du kom när jag skruvat isär ett sekel
      med fjädrar i knät och på golv
      Du frågade vad klockan var, och då stod den
      och sen har den aldrig slagit tolv`,
  },
  25: {
    about: `Har burit sin tuba uppför samtliga kyrktorn i landskapet, för utsiktens skull. Andas i cirklar och tänker i raka linjer. Grannarna har bett honom att flytta närmare.`,
    lyrics: `
      Den är så stor att jag får köpa en biljett till den på tåget
      Den sitter vid fönstret, den tycker om kor
      Konduktören frågar om vi reser tillsammans
      Vi svarar på samma gång: Bu-om!

      Luft nog för två, luft nog för två
      Andas in mig, så andas jag ut
      Luft nog för två, luft nog för två
      Det blåser så varmt på ditt hår

      De andra har flöjter i fickan och flyger
      Vi kommer till fots, men vi kommer till slut
      Och lägger vår ton som en filt under alla
      och håller den tills de har hoppat på`,
  },
  31: {
    about: `Vann fjolårets final med en låt om en bensinmack som hon aldrig har besökt. Nu är macken ett utflyktsmål med egen glass. Odessa har fri korv på livstid och äter inte korv.`,
    lyrics: `
      Två pumpar, en hink och en handskriven skylt
      En kaffeautomat som vet vad du heter
      Du tankade för trettiofyra kronor
      och stannade kvar i tre timmar

      Månsken över macken
      Det glänser i varenda pöl
      Månsken över macken
      Fyll på mig, det är självbetjäning

      En långtradare sover med hundar i hytten
      En radio spelar för ingen alls
      Och du sa att rymden ser ut som en tank
      där någon har glömt sätta på sitt lock

      Månsken över macken
      Det glänser i varenda pöl`,
  },
  32: {
    about: `Har åkt tåg till ändstationen och fortsatt på skidor, flera gånger. Packar bara det som rimmar. Kammen i håret är hans kompass, säger han, och det är nog ett skämt.`,
    lyrics: `
      Jag sa att jag skulle till värmen och solen
      Jag köpte en hatt, jag köpte en karta
      Men tåget gick baklänges uti mitt hjärta
      och här står jag nu med en hatt full av snö

      Norrut igen
      Dit nålen i magen pekar
      Norrut igen
      Säg till dem att sätta på te

      Och natten är målad i grönt på det svarta
      Nån skakar en duk över taken av is
      Jag svor att jag aldrig mer skulle frysa
      Jag fryser. Jag är så glad.`,
  },
  33: {
    about: `Gifta i trettiofem år och oense om tempot i trettiosex. De äger ett enda dragspel och drar i var sin ände. När de är riktigt osams blir det polka.`,
    lyrics: `
      Tältet är lappat med byxor och segel
      Det läcker där foten ska stå
      Hon säger vals och jag säger vila
      Då kommer en vind, och det blir som den sa

      Det är drag i tältet
      Håll i en pinne och snurra en gång
      Det är drag i tältet
      Allt som är löst följer med i vår sång

      En mormor far upp med en strut i sin näve
      En hund, en ballong och en präst
      Och alla får landa i armarna på någon
      och det är vad som kallas en fest`,
  },
  34: {
    about: `Räknar sekunderna mellan blixt och knall på scenen, högt, tillsammans med publiken. Var rädd för åska tills hon fyllde nio och bestämde sig för att låta likadant.`,
    lyrics: `
      Himlen har släpat på möbler sen lunchen
      Nån tänder och släcker på skoj
      Jag kryper intill dig och räknar på fingrar
      hur långt det är kvar till oss

      Ett, två, åska!
      Var du rädd? Det var jag
      Ett, två, åska!
      Gör det igen

      Sen luktar det sten och sen luktar det sommar
      Vi springer barfota på rad
      Det mullrar långt borta, där räknar en annan
      och jag hoppas att hon är glad`,
  },
};
