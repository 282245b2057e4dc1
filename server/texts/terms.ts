/**
 * Holds two texts of terms as plain data, one for the contest and one for the account, each with
 * its own version number and a list of elements in reading order. An element comes in one of two
 * shapes: "h1", "h2" and "p" carry their text in `content`, while "ul" has no text of its own and
 * carries `children`, each with a `content`. A new element has to fit one of these shapes. The
 * numbers 3 and 2 are independent literals, so editing a text leaves its version as it was unless
 * that is changed by hand too. Rules that the texts mention, such as five hearts or the age of 13,
 * are only wording here.
 */
export const contestTerms = {
  version: 3,
  elements: [
    { type: 'h1', content: 'Villkor för Kvintora' },
    {
      type: 'p',
      content:
        'Välkommen till Kvintora! Här står vad som gäller när du röstar, tippar, samlar kort och chattar i appen. Vi har försökt skriva så att alla förstår, även du som är yngre.',
    },
    { type: 'h2', content: 'Så röstar du schyst' },
    {
      type: 'ul',
      children: [
        { content: 'Du har fem hjärtan till varje bidrag och omgång.' },
        {
          content: 'Dina hjärtan hör till en enhet i taget. Byter du telefon loggar du in på nytt.',
        },
        { content: 'Ett hjärta som har kommit fram går inte att ta tillbaka.' },
      ],
    },
    { type: 'h2', content: 'Så är vi mot varandra' },
    {
      type: 'p',
      content:
        'Skriv inget i chatten som du inte skulle säga i samma soffa. Vi tar bort sådant som är elakt, olagligt eller reklam, och den som fortsätter kan stängas av.',
    },
    { type: 'h2', content: 'Frågor' },
    { type: 'p', content: 'Undrar du något? Skriv till hjalp@kvintora.example så svarar vi.' },
  ],
};

/** The terms of the account, which all services of the broadcaster share. */
export const accountTerms = {
  version: 2,
  elements: [
    { type: 'h1', content: 'Villkor för Brakko Konto' },
    {
      type: 'p',
      content:
        'Med ett Brakko Konto loggar du in i våra tjänster. Kontot är gratis och personligt, och du kan ta bort det när du vill.',
    },
    { type: 'h2', content: 'Det här sparar vi' },
    {
      type: 'ul',
      children: [
        { content: 'Din e-postadress och ditt mobilnummer, så att du kan logga in.' },
        { content: 'Ditt födelseår, så att du får rätt innehåll för din ålder.' },
        { content: 'Det du själv väljer att berätta i din profil.' },
      ],
    },
    { type: 'h2', content: 'Barn och vårdnadshavare' },
    {
      type: 'p',
      content:
        'Är du 13 år eller yngre behöver en vårdnadshavare godkänna ditt konto innan du kan använda allt i appen.',
    },
    {
      type: 'p',
      content:
        'Vill du veta vad vi har sparat om dig, eller få det rättat? Hör av dig till konto@brakko.example.',
    },
  ],
};
