/** The loader, the menus, and what shows in place of a screen. */
export const frame = {
  loader: {
    random: {
      loading_line1: 'Blowing up balloons…',
      loading_line2: 'Loading the confetti cannons…',
      loading_line3: 'Changing the light bulbs…',
      loading_line4: 'Polishing the stage…',
      loading_line5: 'Tuning the guitars…',
      loading_line6: 'Changing key, upwards…',
      loading_line7: 'Cutting the recap…',
      loading_line8: 'Writing cue cards…',
      loading_line9: 'Starting the wind machines…',
      loading_line10: 'Dancing badly…',
      loading_line11: 'Polishing the songbird…',
      loading_line12: 'Whispering “Ruben Rimfrost”…',
      loading_line13: 'Checking the monitors…',
      loading_line14: 'Preparing tonight’s crisis meeting…',
      loading_line15: 'Refilling the hearts…',
      loading_line16: 'Warming up…',
      loading_line17: 'Living Månsken över macken…',
      loading_line18: 'Decorating with moving boxes…',
      loading_line19: 'Testing the camera tracks…',
      loading_line20: 'Accidentally leaking the artists early…',
      loading_line21: 'Remembering Greta Guldregn…',
      lets_do_it: 'Here we go!',
    },
  },
  menu: {
    main: {
      menu_item_1: 'SONGS',
      to_menu: 'To the menu',
      menu_item_2: 'VOTE',
      menu_item_3: 'GROUPS',
      menu_item_4: 'MORE',
      centre: 'Start page',
      cards: 'cards',
      tv: 'kvinto-tv',
      quiz: 'Kvinto quiz',
      prediction: 'predict',
      settings: 'My settings',
      faq: 'FAQ',
      create_group: 'Create group',
    },
  },
  startpage: {
    feed_missing: {
      headline: 'Oh my!',
      body: 'Something went wrong,\nplease try again.',
      leave: 'Continue',
      restart: 'Restart the app',
    },
  },
  // Only for the gallery (`src/ui/gallery/themePieces.tsx`).
  settings: { user_data: { female: 'Woman', male: 'Man' } },
  placeholders: {
    artist_loader: { swapping_season: 'Getting the new artists…' },
    limbo: { headline: 'Oops!', body: 'This is as far as it goes!', btn_go_back: 'Go back' },
    locked: {
      headline: 'Straighten your boa and get ready.',
      sub_headline: 'We are on soon',
      sub_body: 'When the voting opens, off we go!',
    },
    nether: {
      huh: 'Something seems to have gone wrong. Wait a little while and then try again.',
      btn_never_give_up: 'Try again',
    },
  },
};
