import type { SongTexts } from '../../contest/seasonFiles';

/** A text about each artist, and the lyrics of their song, by the artist's id. */
export const songs5: Record<number, SongTexts> = {
  11: {
    about: `Skriver sina låtar på längdskidor och sjunger in dem i en bastu, där rösten blir varm av sig själv. "Hallon i november" kom till när hon hittade en burk sylt längst in i frysen. Burken står numera på pianot, tom och diskad.`,
    lyrics: `
      Det snöar på trappan, det snöar på tak
      Jag letar i frysen och hittar din smak
      En burk ifrån juli med lapp på ett lock
      Du skrev att en vinter blir lagom om nog

      Hallon i november, rött mot allt det grå
      En sked av den sommaren räcker för två
      Låt mörkret få komma, det kommer ändå
      Hallon i november, och jag minns dig så

      Vi plockade kjolen och kepsen full
      Du räknade bären, jag räknade strunt
      Och solen gick ner som den inte fick lov
      Vi sa: "Vi får äta det där när det går"

      Hallon i november, rött mot allt det grå
      En sked av den sommaren räcker för två`,
  },
  12: {
    about: `Tillbringade tjugo år på bryggan till en lastfärja. En kväll spelade någon disco i mässen, och sedan dess har kaptenen inte stått still. Mössan är äkta. Karamellerna i fickan också.`,
    lyrics: `
      Full fart framåt, fötterna vet
      Golvet är vågor och kvällen är het
      Styrman, släpp ratten och håll i din hatt
      Vi har en kurs som är hela vår natt

      Bromsa inte nu, bromsa inte nu
      Hamnen kan vänta en timme till
      Bromsa inte nu, jag och havet och du
      Ingen går i land som inte vill

      Lanternan blinkar i takt med en bas
      Måsarna dansar på däck, håll kalas
      Ankaret sover, låt ankaret va
      Det har legat på botten hela da'n

      Bromsa inte nu, bromsa inte nu
      Hamnen kan vänta en timme till`,
  },
  13: {
    about: `Började som gatumusikant under en bro i hemstaden, för att det ekade så fint där. Nu har bron fått en egen låt. Gitarren är köpt för växelpengar, och den äldsta strängen sitter kvar som tack.`,
    lyrics: `
      Jag stod under bron när det öste ner
      Med tre ackord och en mössa för mynt
      Du stannade till fast du hade det brått
      Och frågade: "Kan du den där en gång till?"

      Gå över regnbron med mig
      Den håller för allt som vi bär
      På andra sidan är samma stad
      Men allting är målat i fler

      Nu kommer folk dit med paraply
      Och låtsas att det är för regnets skull
      Men alla vill höra hur staden låter
      När någon har sjungit den full

      Gå över regnbron med mig
      Den håller för allt som vi bär`,
  },
  14: {
    about: `Tre bröder, en vind och en synt som aldrig riktigt stämmer. Farfar köpte den på avbetalning och spelade en enda låt, varje söndag, lika fel varje gång. Bröderna har behållit felet. Det är refrängen.`,
    lyrics: `
      Under ett lakan på vinden låg
      Fyrtionio tangenter och damm
      En knapp som hette "Trumpet (ungefär)"
      Och en som ingen har vågat slå an

      Det är farfars synth, den går på minnen och ström
      Den kan bara en ton, men den tonen är skön
      Tryck på den röda och håll dig i nåt
      Nu spelar han med oss, nu spelar han på

      Han sa: "Man blir inte bättre än glad"
      Och stampade takten med toffeln på sned
      Så grannarna klagade först i ett år
      Och sen kom de över och stampade med

      Det är farfars synth, den går på minnen och ström
      Den kan bara en ton, men den tonen är skön`,
  },
  15: {
    about: `Kör sin turnébuss själv, med en spegelkula i taket och reservdäck i garderoben. Har spelat i elva ladugårdar, två kyrkor och en biltvätt. Säger att glitter är det enda som aldrig går sönder, bara flyttar.`,
    lyrics: `
      Åttio mil och en kaffetermos
      Skorna i baksätet, håret på sned
      Ladan är full och en ko står i dörrn
      Och ingen har bett om en encore men det blir tre

      Glitter på grusväg, det syns när vi åkt
      En strimma av silver i diket bakom
      Glitter på grusväg, så hittar du hem
      Följ bara det som blänker om du vill komma

      Nån sa att stjärnor ska hänga så högt
      Jag skruvade ner en och satte den här
      Den snurrar och kastar sitt ljus på en tant
      Som dansar med räfsan som om det var jul

      Glitter på grusväg, det syns när vi åkt
      En strimma av silver i diket bakom`,
  },
  16: {
    about: `Har varit ihop, isär och ihop igen. Alla tre gångerna blev det en skiva. De är oense om allt utom tonarten, och skriver varannan rad utan att visa den för varandra förrän låten är klar.`,
    lyrics: `
      Du vill ha fönstret på glänt, jag vill ha det stängt
      Du läser kartan och jag kör ändå
      Du säger "vänster" och jag säger "vänta"
      Och ändå så kommer vi fram båda två

      Plus och minus, dra mig intill
      Vänd på mig, och jag far iväg
      Plus och minus, håll nu still
      Det klickar till när du är här

      Jag är en måndag och du är en fest
      Jag viker lakan, du viker ner hörn
      Sätt oss i samma rum, räkna till tre
      Och lampan går igång av sig själv

      Plus och minus, dra mig intill
      Vänd på mig, och jag far iväg`,
  },
  17: {
    about: `Ljustekniker i femton år. En kväll blev artisten sjuk, och Isa var den enda som kunde alla texter. Hon gick ut i sina svarta arbetskläder, sjöng hela föreställningen och släckte efter sig.`,
    lyrics: `
      När applåden har lagt sig och ridån har gått ner
      När den sista har letat sin vante och gått
      Då står det en lampa på scenen och brinner
      För den som har glömt vad det var den har fått

      Jag är kvar när ljuset tänds
      När allt det vackra får skavanker
      Jag är kvar när ljuset tänds
      Det är då man ser varandra

      Jag har hållit dig ljus ifrån mörkret i år
      Jag har vetat precis var du skulle stå
      Nu går jag de stegen från bordet till golvet
      Och undrar vem som ska lysa på mig

      Jag är kvar när ljuset tänds
      Det är då man ser varandra`,
  },
  21: {
    about: `Har skrivit en låt för varje väder och spelar dem efter prognosen. Hatten har blåst bort från tre scener och alltid kommit tillbaka med posten. Solsken återstår, men han vill inte stressa fram det.`,
    lyrics: `
      Det finns ett paraply på linje fem
      Det har åkt runt sen i tisdags, ensamt hem
      Jag tog det med mig, det var svart och stort
      Och kände att det saknade nåt jag gjort

      Det är ett paraply för två
      Det hänger snett om en går själv
      Så kom hit in där det är torrt
      Och ta mig under armen, säg

      Vi går så sakta att det hinner sluta
      Vi går så sakta att det börjar om
      Och du är våt på vänster sida, jag på höger
      Och mitt emellan är det juni som

      Det är ett paraply för två
      Det hänger snett om en går själv`,
  },
  22: {
    about: `Målar skyltar om dagarna och sjunger om dem om nätterna. Hon kan se på en neonslinga vilket år den böjdes och vem som hade bråttom. Hennes favorit är en frisersalong där bara "ris" lyser.`,
    lyrics: `
      Klockan är ris och klockan är bar
      Halva alfabetet har slocknat i kvarteret
      Du läser upp staden så som den är
      Och jag fyller i det som saknas

      Elva sorters neon på din kind
      Rosa för natten och grönt för kör
      Elva sorters neon, blunda ett tag
      Jag vet vilken färg du är inuti

      Det surrar i rören som bin i ett glas
      Nån böjde det ljuset för hand
      Så står vi och värmer oss under ett "öppet"
      Som glömdes på för hundra år sen

      Elva sorters neon på din kind
      Rosa för natten och grönt för kör`,
  },
  23: {
    about: `Dragspel, fiol och en trummaskin från nittiotalet som de kallar farmor. Trion träffades i en bärskog där alla tre påstod att stället var deras. De delade på hinken och bildade ett band.`,
    lyrics: `
      Tripp, trapp, tripp över barr och sten
      En liten armé på sextusen ben
      En bär på ett strå och en bär på en ann'
      Och ingen har frågat vem som bestämmer, minsann

      Gå på myrstigen, gå på rad
      Bär det du orkar och gå dit du ska
      Gå på myrstigen, stor eller små
      Det blir en stack av det vi bär på

      Så kom det en sko och det blev lite natt
      Vi kröp ut i mönstret och lyfte på hatt
      Sen sa någon: "Runt!" och så gick vi en krok
      Nu är den på kartan i myrornas bok

      Gå på myrstigen, gå på rad
      Bär det du orkar och gå dit du ska`,
  },
  24: {
    about: `Fridykare som kan hålla en ton i två minuter och elva sekunder. Hon lärde sig sjunga under vattnet, där ingen hör om det blir fel. Sista refrängen är inspelad i ett enda andetag.`,
    lyrics: `
      Först försvinner måsarna
      Sen försvinner ljudet av en båt
      Sen är det bara hjärtat kvar
      Som knackar på och undrar var vi är

      Djupt vatten, lätta steg
      Jag väger ingenting hos dig
      Djupt vatten, lätta steg
      Håll andan, så ska jag visa dig

      Allt som var tungt står kvar på land
      I ett par skor på närmsta sten
      Och ljuset kommer ner till oss
      I trappor, som om det hade ben

      Djupt vatten, lätta steg
      Jag väger ingenting hos dig`,
  },
  25: {
    about: `Spelar bara skivor som passar till gröt. Har väckt hela kvarter med sina frukostfester, som börjar klockan fyra och slutar när första barnet ska till skolan. Bjuder alltid på kanel.`,
    lyrics: `
      Alla går hem men jag ställer fram skålar
      Natten är slut men jag har en sked till dig
      Solen har inte bestämt sig för nånting
      Kom, sätt dig här på ett omvänt ackord

      Frukost klockan fyra
      Rör om, rör om, rör om
      Frukost klockan fyra
      Det bubblar, och så: kom!

      Mjölk är för dom som vill landa försiktigt
      Sylt är för dom som vill upp en gång till
      Fågeln därute har fel i sin klocka
      Eller så har den precis som den vill

      Frukost klockan fyra
      Rör om, rör om, rör om`,
  },
  26: {
    about: `Cyklade till deltävlingen. Det tog nio dagar, och han kom fram en timme före repetitionen med en låt som han hade skrivit i nedförsbackarna. Cykeln har numera broms. Låten har det inte.`,
    lyrics: `
      Backen ner mot vattnet är lång och rak
      Jag lyfter båda fötterna och blundar nästan
      Du står där nere, liten som en knapp
      Och blir så mycket större för varje sekund

      Jag har en cykel utan broms
      Och du är vägens slut
      Flytta dig inte, flytta dig inte
      Jag tänker inte svänga förut

      Mamma sa: "Trampa inte snabbare än du tänker"
      Men tankarna har redan kommit fram
      De sitter hos dig på bryggan och väntar
      Med glass i handen, och här kommer jag

      Jag har en cykel utan broms
      Och du är vägens slut`,
  },
  27: {
    about: `Radioamatörer från tre olika städer som hittade varandra på kortvågen. De repeterade i två år innan de träffades, och känner fortfarande igen varandra bäst på bruset.`,
    lyrics: `
      Hallå, hallå, är det någon som hör?
      Här är en kökslampa, här är en stol
      Jag har en antenn av en galge i fönstret
      Och kvällen är klar ända bort till dig

      Vi hörs på kanal nio
      När alla andra har lagt på
      Vi hörs på kanal nio
      Säg kom, så kommer jag, kom

      Du läser upp vädret från andra sidan
      Jag läser upp vad vi åt till middag
      Det knastrar så vackert emellan orden
      Som snö, som en brasa, som du

      Vi hörs på kanal nio
      När alla andra har lagt på`,
  },
  31: {
    about: `Matteläraren som räknar in bandet med primtal: två, tre, fem, sju! "Tusen trianglar" började som en uppgift på tavlan som ingen kunde lösa, förrän en elev sa att det såg ut som ett hjärta. Eleven fick full pott och en plats i kören.`,
    lyrics: `
      Du sa att ett hjärta är runt och mjukt
      Jag ritade ett på en ruta papper
      Och hittade hörn där det skulle va slätt
      Och räknade till mer än jag hinner

      Tusen trianglar, en enda figur
      Vänd på en bit och det ändrar sin färg
      Tusen trianglar, fråga mig hur
      Det håller ihop fast det böjs åt var håll

      Så kantig var jag, så vass i var vrå
      Jag trodde det var nåt att slipa bort
      Men lägg mina hörn emot dina, så där
      Nu finns det ett mönster på allt vi har gjort

      Tusen trianglar, en enda figur
      Vänd på en bit och det ändrar sin färg

      Två, tre, fem, sju
      Elva, tretton, och så du`,
  },
  32: {
    about: `Växte upp i en dal med dubbelt eko och lärde sig sjunga stämmor med sig själv. Första gången han stod på en riktig scen blev han stående och väntade på svaret. Det kom från läktaren.`,
    lyrics: `
      Jag ropade ut över vattnet en gång
      Och berget gav tillbaka allting jag sa
      Det är inte samma som att någon svarar
      Men nästan, om man är sju år och glad

      Ropa så svarar jag
      Från andra sidan dalen
      Ropa så svarar jag
      Fast du har glömt vad du ropade

      Nu bor jag i stan, här är ljudet för nära
      Det studsar på glas och det hinner ej fram
      Men ställ dig i trappan och säg vad jag heter
      Jag springer tre våningar, sen är det jag

      Ropa så svarar jag
      (Svarar jag)
      Ropa så svarar jag
      (Jag)`,
  },
  33: {
    about: `Ingen vet vem som står under hatten. Inte ens dansarna. Anmälan kom med brevduva, och hyran till replokalen betalas i jämna pengar. Kontraktet är undertecknat med en ritad hatt.`,
    lyrics: `
      Är det grannen på trean som vattnar på natten?
      Är det hon som har kiosken, är det han med en tax?
      Du tror att du känner en gång och en skugga
      Men skuggan är lånad, och gången är halt

      Gissa vem, gissa vem
      Jag satt jämte dig på bussen hem
      Gissa vem, gissa på
      Det är varmt, det är varmare, nästan, men nä!

      Jag har skakat din hand, jag har hållit en dörr
      Jag har sjungit precis så här lågt någon gång
      Om du lyfter på hatten så finns det en till
      Och därunder en till, och därunder en sång

      Gissa vem, gissa vem
      Jag satt jämte dig på bussen hem`,
  },
  34: {
    about: `Sjunger så tyst att publiken lutar sig fram, och sedan tvärtom. Ljudteknikern bär hörselskydd och näsduk. Hemma är hon den som viskar i telefonen och skriker åt brödrosten.`,
    lyrics: `
      Sch, det är bara en droppe
      Sch, det är bara en ring
      Jag rörde mitt te och tänkte på dig
      Det är ingenting, ingenting

      Det blir orkan i ett vattenglas
      Skedarna flyger och duken är segel
      Orkan i ett vattenglas
      Och du säger: "Vad tyst du är i dag"

      Sch, nu har det lagt sig
      En flisa, en ö och ett moln
      Jag dricker upp havet och ställer ner glaset
      Och ler som om inget har hänt

      Det blir orkan i ett vattenglas
      Skedarna flyger och duken är segel`,
  },
  35: {
    about: `Fjorton kusiner, varav fem får plats på scenen. De andra nio står i kulissen och sjunger ändå. Låten handlar om stugan som alla äger tillsammans och ingen vill måla.`,
    lyrics: `
      Vem har tagit nyckeln, vem har tagit sönder
      pumpen som moster fick laga med gem?
      Vem har skrivit "Sven var här" på utedasset
      fast Sven är fyra och inte kan M?

      Vi har sommarstugeblues
      Fjorton i kö till en dusch
      Sommarstugeblues
      Det regnar, men bara på oss

      Vi har fyra stolar och en som är trasig
      Vi turas om om vem som ska stå
      Och när det blir höst och vi låser för vintern
      Så gråter vi lite, och grälar också

      Vi har sommarstugeblues
      Fjorton i kö till en dusch`,
  },
  36: {
    about: `Skrev refrängen på baksidan av en busstidtabell och missade därför bussen. På nästa satt den som blev hans producent. Han åker fortfarande kommunalt till alla spelningar, helst längst bak.`,
    lyrics: `
      Staden är våt och gatlyktor går
      och lägger sig en efter en
      En man med en trombon, en sköterska, jag
      och nån som har somnat mot rutan

      Första bussen hem
      när natten byter skift
      Första bussen hem
      Jag håller din plats med min jacka

      Föraren nynnar på något vi kan
      Hon håller i backen så ingen ska vakna
      Och plötsligt är himlen som insidan av
      en snäcka som nån har lagt undan åt oss

      Första bussen hem
      när natten byter skift`,
  },
  37: {
    about: `Pensionerad raketingenjör som debuterar vid sjuttioett års ålder. Har räknat ner andra hela sitt liv och tycker att det är hennes tur. Solglasögonen är för strålkastarna. Och för att de är snygga.`,
    lyrics: `
      Tio: jag har packat en smörgås
      Nio: jag har vattnat en blomma
      Åtta: jag har skrivit en lapp
      Sju: "Jag kommer när jag kommer"

      Nedräkning, nedräkning
      Det är aldrig för sent att bli lätt
      Nedräkning, nedräkning
      Släpp taget, så går det av sig själv

      Sex: de sa att jag var för gammal
      Fem: de sa det till månen med
      Fyra, tre: håll i din hatt nu
      Två: jag har drömt om det här

      Ett

      Nedräkning, nedräkning
      Titta, så liten min gata är`,
  },
  41: {
    about: `Spelar in allt på en bandspelare från en loppmarknad. På bandet fanns redan en okänd kvinna som övar på ett tal till sitt bröllop. Hon får vara med i andra versen, och Lisbet letar fortfarande efter henne.`,
    lyrics: `
      Jag trycker på rött och på svart på en gång
      Det brusar som hav i en hylla
      Sida A är de ord som jag övat på
      Sida B är det som jag menar

      Ett kassettband till dig
      Spola med penna om det trasslar
      Ett kassettband till dig
      Lyssna till slutet, för där står jag tyst

      Mitt i refrängen så ringer en dörr
      Det är du, fast från förra april
      Jag klippte det inte, jag gillar hur det låter
      när någon är på väg in

      Ett kassettband till dig
      Spola med penna om det trasslar`,
  },
  42: {
    about: `Rallymekaniker med en röst som ett nytt däck på torr asfalt. Kan höra på en motor vad föraren har ätit till frukost. Säger helst så lite som möjligt, och sjunger resten.`,
    lyrics: `
      Damm i en spegel, en bro, ett kryss
      Du läser noter och jag läser dig
      Höger fyra över krön, håll ut
      Och sen säger du inget på flera mil

      Hundra mil av grus
      och en termos mellan knäna
      Hundra mil av grus
      Det räcker för att lära känna nån

      Vi stannar vid sjön och släcker ner allt
      Det knäpper i plåten, det luktar av tall
      Du säger: "Den gick ju bra, den där bilen"
      Och det är det finaste någon har sagt

      Hundra mil av grus
      och en termos mellan knäna`,
  },
  43: {
    about: `Håller konserter för hela kvarteret från tredje våningen. Grannarna mitt emot står för kören, och han på bottenplan sköter ljuset med en cykellampa. Biljetten är en syrenkvist, som hon firar ner i en korg.`,
    lyrics: `
      Jag har en stol och en tvättlina full
      Jag har en utsikt mot din
      Du vattnar en kruka som inte har blomma
      Och låtsas att du inte ser in

      Balkong mot söder
      Kasta hit en apelsin
      Balkong mot söder
      Sjung din del, så tar jag min

      Sen är det någon på femman som stämmer
      Sen är det någon med gryta och slev
      Och gatan därnere har stannat och tittar
      upp på den sommar som blev

      Balkong mot söder
      Kasta hit en apelsin`,
  },
  44: {
    about: `Musiker som aldrig går rakt över scenen. Namnet på låten skrivs med litet z, eftersom det stora sprang först och ännu inte är infångat. Dragspelet är randigt av en slump, säger de.`,
    lyrics: `
      grinden stod öppen och klockan var tre
      någon såg svart och en annan såg vitt
      båda har rätt, sa polisen, men se:
      spåren går hit, och så går de dit

      det är en zebra på rymmen
      den stannar vid rött och vid grönt
      en zebra på rymmen
      hon trodde hon såg ett övergångsställe gå

      hon köper en tidning, hon fäller upp kragen
      hon sätter sig tyst på ett randigt kafé
      om någon har sett henne, ge henne kaka
      och visa åt vilket håll havet kan va

      det är en zebra på rymmen
      den stannar vid rött och vid grönt`,
  },
  45: {
    about: `Naturfotograf som väntade så länge på en älg att det blev en låt. Bilden blev suddig, men den hänger i köket. Hon sjunger lågt av gammal vana, för att inte skrämma bort något.`,
    lyrics: `
      Fyra på morgonen, stövlar och tystnad
      En termos med kaffe, en sten att sitta på
      Jag kom för att fånga en bild av det stora
      Och ser inte ens mina tår

      Älgar i dimma
      De är där fast de inte syns
      Älgar i dimma
      Som du, som du, som du

      Så bryts det en gren, så andas det varmt
      Så står det en skog på fyra ben
      Jag lyfter kameran och glömmer att trycka
      Det är så man minns det sen

      Älgar i dimma
      De är där fast de inte syns`,
  },
  46: {
    about: `Sjunger shantyer i frack och ballader i oljerock. Har fört samma ångbåt fram och tillbaka över samma fjärd i trettio år, och påstår att resan dit aldrig är lik resan hem.`,
    lyrics: `
      Kol i en panna och rök i en ring
      Farmor på däck med en hatt som en måsunge
      Bryggan är full av folk som ska vinka
      till folk som de träffar i morgon igen

      Ångbåten tutar: tu-tut!
      Säg hej då till allt som är torrt
      Ångbåten tutar: tu-tut!
      Vi kommer tillbaka om det inte är långt

      Maskinisten han har en kanariefågel
      Den sjunger när trycket är lagom och bra
      Och när den är tyst ska du hålla i räcket
      och sjunga i stället, så här, som jag:

      Ångbåten tutar: tu-tut!
      Säg hej då till allt som är torrt`,
  },
  47: {
    about: `Fyrvaktarens dotter, med en blinkning var femte sekund. Växte upp på en ö med fler får än bokstäver i alfabetet, och lärde sig sjunga så att det bar ut till båtarna.`,
    lyrics: `
      Du har en dörr av den bästa eken
      Tre lås, en kedja, en matta med "Hej"
      Jag har ett fönster mot ingenting alls
      och allting får plats däri

      Öppet hav, stängd dörr
      Var femte sekund får du ljus
      Öppet hav, stängd dörr
      Jag blinkar tills du går ut

      Det kommer en storm, och den frågar om dig
      Jag säger: "Hon sover, hon vågar i vår"
      Då lägger den sig på din tröskel och väntar
      som hundar och hav bara gör

      Öppet hav, öppen dörr
      Var femte sekund är du här`,
  },
};
