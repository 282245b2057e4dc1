/*
 * Provides the Swedish presentation and lyrics of one season's songs, as plain data keyed by song
 * number. Whoever has the number reads the entry straight from the record and gets both texts at
 * once, with no function in between. The import is for the type alone and disappears when the code
 * is compiled, so loading this module does not load seasonFiles. What the type does is make the
 * compiler check each entry's fields. The texts are written in Swedish in place, apart from the
 * English texts that are merged by feature, so changing the app's language does not by itself
 * change them.
 */
import type { SongTexts } from '../../contest/seasonFiles';

/**
 * The keys run from 11 to 18, and the number type accepts others too: songs3[19] compiles under
 * default settings but gives undefined, so a caller has to allow for a song without texts. The
 * lyrics are template literals, which keep their layout. Each begins with a line break, each line
 * carries its six spaces of indentation, and an empty line parts the verses. Song 12 thus holds
 * two blocks of four lines, and song 11 holds three. Code that shows them must strip the
 * indentation but keep the empty lines. A backtick or a dollar sign before a brace would need
 * escaping.
 */
export const songs3: Record<number, SongTexts> = {
  11: {
    about: `Segraren som sjöng sin låt två gånger, först torr och sedan genomblöt. Ture bor på en strand som finns halva dygnet. Resten av tiden bor han på taket.`,
    lyrics: `
      Sex timmar har vi ett golv av sand
      Sex timmar är det en sjö
      Du ställde din stol där du tyckte om utsikten
      och seglade bort med en bok

      Ebb och flod och du
      Ni kommer, ni går, ni kommer
      Ebb och flod och du
      Jag lämnar min dörr på glänt

      Jag hittar din toffel, jag hittar en snäcka
      som låter som du när du ler
      Nu drar det sig undan, nu glittrar det åter
      Jag kokar för två, som jag brukar`,
  },
  12: {
    about: `Tände gatlyktor till fots innan det blev automatiskt, och går fortfarande rundan. Hon hälsar på varje stolpe. Alla har namn.`,
    lyrics: `
      Vi sa att vi bara ska gå till hörnet
      Sen sa vi att vi bara går till bron
      Och alla har släckt utom vi och en mack
      och en lykta som blinkar: gå på

      Lys lite till, lys lite till
      Vi är nästan framme vid "vi ses"
      Lys lite till, lys lite till
      Jag har inte sagt det jag skulle`,
  },
  13: {
    about: `Går upp klockan två och sjunger för degen, som enligt honom jäser bäst i moll. Delade ut fyrahundra bullar från scenen. Juryn fick de med mest socker.`,
    lyrics: `
      Mjöl på min näsa, mjöl på min radio
      Staden är mörk och min ugn är en sol
      Jag trycker med handen, och se, du trycker
      tillbaka, du lever, du svarar mig

      Deg i rörelse, upp, upp, upp
      Lägg en duk på mig, jag behöver tid
      Deg i rörelse, vänta nu, titta
      Jag blev ju dubbelt så stor`,
  },
  14: {
    about: `Tre väninnor från samma trappuppgång som bytte sticklingar tills de hade ett band. De repeterar i köksfönstret, och förbipasserande får önska.`,
    lyrics: `
      Vi står här på rad och vi ser vad ni gör
      Han på cykel har ny halsduk i dag
      Hon med hunden har slutat att gråta
      Och brevbärarn visslar, och han är vår favorit

      Fönsterbrädan, bästa platsen i stan
      Vrid oss ett kvarts varv mot solen
      Fönsterbrädan, vattna ibland
      så berättar vi allting för dig`,
  },
  15: {
    about: `Hovslagare som hittade sin takt på jobbet. Hästen Valsen var med på scenen och fick egen loge. Hon åt upp blommorna till alla tre programledarna.`,
    lyrics: `
      Klipp, klapp, klipp, det är långt till i går
      En vecka av skog och en man av hö
      Hon vet vart vi ska, jag har bara sadel
      och sorg i min vänstra ficka

      Galopp i moll, galopp i moll
      Man kan vara ledsen fort
      Galopp i moll, galopp i moll
      Snart har den inte hunnit med`,
  },
  16: {
    about: `Har inte missat ett program sedan hon var fem, och bestämde sig för att se ett från andra hållet. Hon sjöng hela låten från en fåtölj och bad om tystnad i rutan.`,
    lyrics: `
      Det är reklam i ditt hjärta, jag går och gör te
      Det är väder i blicken, och utsikter till
      Jag har sett alla delar där du kommer för sent
      Jag vet hur den slutar och gråter ändå

      Byt inte kanal
      Det vänder i sista minuten
      Byt inte kanal
      Håll handen där knapparna är`,
  },
  17: {
    about: `Har piggarna utåt och gitarren inåt. Ilse skrev sin första låt under en lövhög i en park, och blev nästan uppräfsad. Sover från november till mars och svarar på post i april.`,
    lyrics: `
      Kom inte så fort, jag är inte färdig
      med att bestämma om du är ett hot
      Jag rullar ihop mig, jag är en boll nu
      Räkna till hundra och rör inte en fot

      Mjuk på insidan
      Det står på en lapp som sitter inåt
      Mjuk på insidan
      Sätt ner ett fat och gå

      Du satt kvar i gräset och sa inte mycket
      Du luktade löv och lite kanel
      Nu har jag en nos som har kommit på avvägar
      ut i din hand. Den är snäll.`,
  },
  18: {
    about: `Fyra arkitekter som bara står i räta vinklar. De mäter upp varje scen före soundcheck, och en gång flyttade de en vägg. Stämmorna ligger exakt lika långt ifrån varandra.`,
    lyrics: `
      Du i ditt hörn och du i ditt hörn
      Jag står i mitt och hon står i sitt
      Det är lika långt till oss allihopa
      och mitten är ledig, och mitten är fri

      Fyra hörn, fyra hörn
      Ropa diagonalt, så hörs det
      Fyra hörn, fyra hörn
      Vem vågar bli först att bli rund?`,
  },
};
