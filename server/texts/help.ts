/** The Swedish texts of the survey, the FAQ and the viewer groups. */
export const help = {
  general: {
    jurygroups: {
      green: 'Grön',
      green_years: '3-9 år',
      teal: 'Turkos',
      teal_years: '10-15 år',
      blue: 'Blå',
      blue_years: '16-29 år',
      purple: 'Lila',
      purple_years: '30-44 år',
      pink: 'Rosa',
      pink_years: '45-59 år',
      red: 'Röd',
      red_years: '60-74 år',
      orange: 'Orange',
      orange_years: '75+ år',
    },
  },
  survey: {
    s12_q1: 'Vad tyckte du om kvällens program?',
    s12_q1_1: 'Uselt',
    s12_q1_2: 'Sådär',
    s12_q1_3: 'Helt okej',
    s12_q1_4: 'Bra',
    s12_q1_5: 'Jättebra',
    s12_q1_6: 'Magiskt!',
    s12_q2: 'Tittade du tillsammans med någon?',
    s12_q2_1: 'Nej, jag tittade själv',
    s12_q2_2: 'Ja, vi var flera',
    s12_q3: 'Hur lätt var det att rösta?',
    s12_q3_1: 'Svårt',
    s12_q3_2: 'Lite krångligt',
    s12_q3_3: 'Lätt',
    s12_q3_4: 'Busenkelt',
  },
  faq: {
    qna: {
      '1_q': 'Hur röstar jag?',
      '1_a':
        'Du röstar med [b]hjärtan[/b] medan programmet sänds.[bullets][item]Öppna bidraget som står på scenen.[/item][item]Håll fingret på hjärtat tills ringen är full.[/item][item]Ge upp till fem hjärtan per bidrag och omgång.[/item][/bullets]Ett hjärta som har kommit fram går inte att ta tillbaka.',
      '2_q': 'Kostar det något att rösta?',
      '2_a':
        'Nej, hjärtan i appen är [i]helt gratis[/i]. Allt du behöver är ett konto och en uppkoppling.',
      '3_q': 'Vad är en tittargrupp?',
      '3_a':
        'Dina hjärtan räknas ihop med dem från andra i din ålder. Ditt födelseår avgör vilken av de sju grupperna du hör till.[heart alla=true][/heart]Appen har samma färg som din grupp.',
      '4_q': 'Hur räknas min tippning?',
      '4_a':
        'Du får poäng för det du tippar rätt. Poängen jämförs med alla andras och ger dig ett märke:[ranking][/ranking]Märket kan ändras efter varje tävling, så fortsätt tippa!',
      '5_q': 'Varför behöver barn ett godkännande?',
      '5_a':
        'Vi vill att appen ska vara trygg för alla. Är du 13 år eller yngre behöver en vårdnadshavare säga ja innan du kan ha vänner och vara med i grupper. Det gäller alla i den gröna gruppen, och många i den här:[heart jury=2][/heart]Rösta kan du göra medan du väntar.',
      '6_q': 'Varför är mitt konto inte verifierat?',
      '6_a':
        'För att varje röst ska komma från en riktig person behöver kontot ett [b]bekräftat mobilnummer[/b], eller en inloggning med Google eller Apple. Saknas det räknas inte dina hjärtan. Logga ut och in igen, så hjälper appen dig vidare.',
      '7_q': 'Hur tar jag bort mitt konto?',
      '7_a':
        'Gå till [link ext="https://brakko.example/konto"]ditt Brakko Konto[/link]och välj att ta bort det. Du är alltid välkommen tillbaka!',
      '8_q': 'Var hittar jag användarvillkoren?',
      '8_a':
        'Du godkände dem när du skapade ditt konto. Du kan [terms]läsa villkoren här[/terms] när du vill.',
    },
  },
};
