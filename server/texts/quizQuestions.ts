/**
 * By category, one line for each question: question | right answer | three wrong answers.
 */
export const writtenQuestions: Record<string, string> = {
  Instrument: `
    Hur många strängar har en vanlig fiol? | Fyra | Tre | Fem | Sex
    Vilket instrument har en bälg? | Dragspel | Klarinett | Banjo | Xylofon
    Vilket bleckblåsinstrument låter djupast? | Tuba | Trumpet | Kornett | Valthorn
    Vad slår an strängarna inuti ett piano? | Hammare | Stråkar | Plektrum | Fjädrar
    Vilket instrument byter ton med ett långt drag? | Trombon | Oboe | Saxofon | Fagott
    Vilket av de här är ett slagverk? | Puka | Cello | Piccolo | Luta
    Vad brukar en fiolstråke vara spänd med? | Tagel | Ull | Ståltråd | Silke
    Hur många tangenter har ett vanligt piano? | 88 | 64 | 76 | 100
    Vilket instrument har både strängar och pedaler? | Harpa | Ukulele | Mandolin | Kontrabas
    Vilket instrument spelas med rörblad? | Klarinett | Tvärflöjt | Trumpet | Triangel`,
  Noter: `
    Hur många linjer har ett notsystem? | Fem | Fyra | Sex | Sju
    Vad betyder forte? | Starkt | Svagt | Snabbt | Långsamt
    Hur många fjärdedelar går det på en helnot? | Fyra | Två | Tre | Åtta
    Vad gör ett korsförtecken med tonen? | Höjer den | Sänker den | Förlänger den | Tystar den
    Vad kallas det när musiken blir starkare och starkare? | Crescendo | Staccato | Legato | Diminuendo
    Vilken durtonart saknar fasta förtecken? | C-dur | G-dur | F-dur | D-dur
    Vad kallas tre eller fler toner som klingar samtidigt? | Ackord | Skala | Takt | Paus
    Vilket tempo är långsammast? | Largo | Allegro | Presto | Andante
    Hur många halva tonsteg har en oktav? | Tolv | Sju | Åtta | Tio
    Vilken sångröst är ljusast? | Sopran | Alt | Tenor | Bas`,
  Dans: `
    Vilken dans går i tretakt? | Vals | Tango | Foxtrot | Samba
    Vad kallas en snurr på ett ben? | Piruett | Plié | Spagat | Chassé
    Vem hittar på stegen till ett nummer? | Koreografen | Dirigenten | Scenografen | Sufflören
    I vilken dans har skorna plattor av metall? | Stepp | Balett | Salsa | Bugg
    Från vilket land kommer flamenco? | Spanien | Irland | Grekland | Polen
    Vad heter balettens korta, styva kjol? | Tutu | Kilt | Sarong | Poncho
    I vilken dans går man under en ribba? | Limbo | Polka | Rumba | Menuett
    Vilken av de här är en svensk folkdans? | Hambo | Mambo | Cancan | Merengue
    I vilken dans snurrar man gärna på huvudet? | Breakdance | Schottis | Quickstep | Jive
    Vad böjer dansaren i en plié? | Knäna | Armbågarna | Nacken | Handlederna`,
  'Bakom scenen': `
    Var byter artisten om? | I logen | I foajén | På läktaren | I orkesterdiket
    Vad kallas sista övningen före sändning? | Genrep | Final | Extranummer | Mellanakt
    Vad kallas sakerna som används på scenen? | Rekvisita | Repertoar | Replik | Recension
    Vem ser till att sången hörs lagom högt? | Ljudteknikern | Maskören | Fotografen | Påklädaren
    Vad kallas tjutet när en mikrofon kommer för nära en högtalare? | Rundgång | Efterklang | Falsett | Vibrato
    Vilken lampa följer artisten över scenen? | Följespoten | Rampljuset | Nödljuset | Stroboskopet
    Vad kallas artistens lista med önskemål? | Rider | Manus | Partitur | Affisch
    Vad har sångaren i örat för att höra sig själv? | Medhörning | Metronom | Stämgaffel | Sordin
    Vem viskar orden till den som tappat texten? | Sufflören | Producenten | Scenografen | Publikvärden
    Vad kallas tyget som döljer scenen? | Ridå | Ramp | Rigg | Podium`,
};
