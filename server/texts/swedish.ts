import { help } from './help';

/** Texts that the app lacks, or that replace its own. */
export const swedish = {
  ...help,
  login: {
    page_7: {
      body: 'Vi behöver veta vilket år du är född för att dina röster ska räknas i rätt tittargrupp. Vi använder även information om ditt födelseår för att förbättra och anpassa Brakko:s tjänster.',
    },
    page_8: {
      description:
        'Vi har slumpat ett användarnamn åt dig, du kan hitta på ett eget om du vill!\nAnvändarnamnet är synligt för andra när du till exempel deltar i chattar.',
    },
    page_8_minor: {
      minor_description:
        'Vi har slumpat ett användarnamn åt dig! Användarnamnet är synligt för andra när du till exempel deltar i chattar.',
    },
  },
};
