/**
 * The looks of people: artists by the version of their season's pictures and their id, viewers by
 * their name. First the colour of the stage, then each member: who, hair, clothes, things. Anybody
 * else gets a random look.
 */
export const cast: Record<string, string> = {
  // Season 5, deltävling 1.
  '1/11': 'blue: woman 27 fair, blond braids, wine knit pink, beanie hat',
  '1/12': 'yellow: man 52 rosy, brown crop full, navy jacket white, captain hat',
  '1/13': 'pink: woman 24 brown, black curls, yellow vest purple, guitar',
  '1/14':
    'green: man 31 rosy, copper mop full, orange shirt, keys + man 36 rosy, copper crop full, teal shirt, glasses + man 28 rosy, copper quiff, yellow stripes wine',
  '1/15': 'purple: woman 33 olive, black bob, pink glitter gold',
  '1/16':
    'red: woman 45 fair, black fringe, white jacket red + man 47 tan, grey side, navy jacket blue',
  '1/17': 'mint: woman 38 dark, black tied, black jacket mint',
  // Deltävling 2.
  '1/21': 'blue: man 42 fair, brown side moustache, yellow jacket blue, wide hat',
  '1/22': 'purple: woman 26 tan, pink bob, black tee',
  '1/23':
    'green: woman 58 fair, grey bun, wine vest cream, accordion + man 34 brown, black curls, cream vest wine + woman 29 rosy, copper braids, green vest cream',
  '1/24': 'mint: woman 35 fair, brown long, teal glitter silver',
  '1/25': 'yellow: man 29 olive, black crop chin, cream knit, beanie hat, shades',
  '1/26': 'red: man 23 dark, black afro, mint stripes white',
  '1/27':
    'pink: woman 40 rosy, copper parted, navy dress + man 44 olive, black bald full, blue shirt, glasses + man 39 dark, black crop, orange shirt',
  // Deltävling 3.
  '1/31': 'purple: woman 36 fair, copper waves, navy jacket white, glasses',
  '1/32': 'green: man 28 rosy, blond quiff, blue knit, guitar',
  '1/33': 'red: person 40 rosy, black bald, black jacket yellow, hidden hat',
  '1/34': 'mint: woman 31 olive, black long, white dress',
  '1/35':
    'yellow: woman 22 fair, blond pony, red stripes white + man 25 fair, blond mop, blue shirt, guitar + woman 48 rosy, copper bob, green knit + man 19 fair, brown curls, orange tee + man 61 rosy, white crop full, brown vest cream, wide hat',
  '1/36': 'blue: man 30 tan, black side chin, orange jacket white',
  '1/37': 'pink: woman 71 fair, white side, silver glitter gold, shades',
  // Deltävling 4.
  '1/41': 'mint: woman 29 fair, mint fringe, purple stripes pink, keys',
  '1/42': 'red: man 44 rosy, blond crop full, black shirt',
  '1/43': 'yellow: woman 37 olive, wine scarf, teal dress',
  '1/44':
    'blue: woman 32 dark, black buns, white stripes black, accordion + man 38 olive, black quiff moustache, black stripes white + man 55 fair, grey curls, white stripes black, glasses',
  '1/45': 'green: woman 63 rosy, grey parted, brown knit, glasses',
  '1/46': 'purple: man 66 rosy, white crop full, blue jacket white, captain hat',
  '1/47': 'pink: woman 25 brown, black braids, yellow knit, beanie hat',
  '1/900': 'purple: woman 43 olive, brown parted, pink jacket white',

  // Season 4.
  '2/11': 'yellow: woman 34 fair, copper curls, gold dress',
  '2/12': 'blue: man 48 rosy, grey side full, teal knit orange, beanie hat',
  '2/13':
    'mint: woman 26 fair, blond bun, white glitter pink + woman 28 olive, black parted, white glitter purple + woman 31 dark, black afro, white glitter blue',
  '2/14': 'purple: woman 41 fair, black long, wine dress',
  '2/15': 'red: man 55 fair, white crop full, navy knit, captain hat',
  '2/21': 'green: man 27 rosy, blond mop, teal knit, guitar',
  '2/22': 'pink: woman 37 tan, black waves, brown jacket cream, shades',
  '2/23':
    'yellow: man 33 olive, black quiff, green shirt + man 35 olive, black curls moustache, yellow shirt, wide hat, guitar + man 30 tan, black crop, green shirt',
  '2/24': 'blue: woman 52 fair, grey bob, purple jacket white, glasses',
  '2/25': 'red: man 46 dark, black bald full, yellow vest white',
  '2/31': 'purple: woman 39 fair, copper fringe, mint stripes navy',
  '2/32': 'mint: man 24 brown, black crest, white jacket black',
  '2/33':
    'red: man 62 fair, grey side moustache, black vest white, accordion + woman 59 fair, white bun, red dress',
  '2/34': 'yellow: woman 29 olive, pink side, black jacket yellow',
  '2/35': 'blue: man 36 rosy, blond quiff, white stripes blue',

  // Season 3.
  '3/11': 'blue: man 39 tan, black curls full, white shirt',
  '3/12': 'yellow: woman 30 fair, blond waves, orange dress',
  '3/13': 'pink: man 51 rosy, brown bald moustache, white shirt',
  '3/14':
    'red: woman 44 fair, copper bun, green dress + woman 42 brown, black curls, pink dress + woman 47 olive, grey bob, green dress',
  '3/15': 'green: man 35 dark, black crop, brown jacket cream, wide hat',
  '3/16': 'purple: woman 57 rosy, white bob, teal knit, glasses',
  '3/17': 'mint: woman 23 fair, brown crest, purple tee, guitar',
  '3/18':
    'blue: woman 33 fair, black bob, black jacket white + man 33 olive, black side, black jacket white + man 41 dark, black bald, black jacket white + woman 36 rosy, blond tied, black jacket white',

  // Artists of earlier times, who are only on cards.
  '7/1': 'red: woman 24 fair, blond bun, pink dress',
  '7/2': 'yellow: man 31 rosy, brown mop moustache, orange shirt, guitar',
  '7/3': 'purple: woman 27 brown, black afro, teal glitter silver, shades',
  '7/4':
    'mint: man 22 fair, blond quiff, white stripes blue + man 23 dark, black crop, yellow tee + man 21 olive, black side, red tee',
  '7/5': 'blue: woman 25 olive, pink bob, silver glitter gold',
  '7/6': 'pink: man 34 tan, black curls chin, white jacket black',
  '7/7': 'green: woman 29 rosy, copper braids, cream knit, guitar',
  '7/8': 'blue: man 26 brown, black crest, navy jacket white, keys',
  '7/9':
    'yellow: woman 38 olive, black waves, red dress + man 41 fair, grey side, navy jacket white',
  '7/10': 'purple: woman 74 fair, white curls, gold glitter gold, glasses',
  '7/11': 'green: man 58 rosy, grey crop full, brown vest cream, wide hat, accordion',
  '7/12': 'mint: woman 32 dark, black buns, white glitter purple',

  'viewer/lo': 'purple: person 34 rosy, brown side, yellow knit',
  'viewer/tuva': 'blue: woman 27 fair, blond bob, red tee',
  'viewer/milo': 'mint: boy 11 fair, blond mop, orange stripes white',
  'viewer/ines': 'pink: woman 41 olive, black waves, teal shirt',
  'viewer/vera': 'red: woman 36 tan, black bun, white shirt, glasses',
  'viewer/otto': 'green: man 52 rosy, grey crop full, navy knit',
  'viewer/signe': 'yellow: woman 68 fair, white curls, purple shirt, glasses',
};
