/** The app's own backgrounds for each viewer group, in a light and a dark version. */
export const juryBackgrounds: Record<string, { half: number }> = {
  '0': { half: require('../../assets/img/jury/bg-0-1.jpg') },
  '1': { half: require('../../assets/img/jury/bg-1-1.jpg') },
  '2': { half: require('../../assets/img/jury/bg-2-1.jpg') },
  '3': { half: require('../../assets/img/jury/bg-3-1.jpg') },
  '4': { half: require('../../assets/img/jury/bg-4-1.jpg') },
  '5': { half: require('../../assets/img/jury/bg-5-1.jpg') },
  '6': { half: require('../../assets/img/jury/bg-6-1.jpg') },
  '7': { half: require('../../assets/img/jury/bg-7-1.jpg') },
  '0_dark': { half: require('../../assets/img/jury/bg-0-1_dark.jpg') },
  '1_dark': { half: require('../../assets/img/jury/bg-1-1_dark.jpg') },
  '2_dark': { half: require('../../assets/img/jury/bg-2-1_dark.jpg') },
  '3_dark': { half: require('../../assets/img/jury/bg-3-1_dark.jpg') },
  '4_dark': { half: require('../../assets/img/jury/bg-4-1_dark.jpg') },
  '5_dark': { half: require('../../assets/img/jury/bg-5-1_dark.jpg') },
  '6_dark': { half: require('../../assets/img/jury/bg-6-1_dark.jpg') },
  '7_dark': { half: require('../../assets/img/jury/bg-7-1_dark.jpg') },
};
