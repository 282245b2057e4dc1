/** The collectible cards. */
export const cards = {
  messages: {
    general: { btn_ok: 'OK' },
    notices: {
      cards_often: 'We see that you have been getting cards very often. Don’t forget to sleep too.',
    },
    messages: {
      hof_timed_out: 'A lot of people want a new card right now. Please try again in a moment.',
    },
  },
  cards: {
    main: {
      headline: 'CARDS',
      desc: 'You have collected {{count}} of {{totalCount}} cards in all',
    },
    general: {
      loading: 'Loading',
      card_very_common: 'Very common',
      card_common: 'Common',
      card_uncommon: 'Uncommon',
      card_very_uncommon: 'Very uncommon',
      card_rare: 'Rare',
      card_very_rare: 'Extremely rare',
    },
    grid: {
      description: 'You have collected {{count}} of {{totalCount}} cards',
      btn_fetch_card: 'Get cards',
      btn_ok: 'OK',
      next_card_countdown: 'You can get your next card in',
      daily_bonus: 'Daily bonus',
      stars: '{{days}} of 7 stars',
    },
    new_card_modal: {
      name: 'Your new cards',
      header: 'New card!',
      bonus_header: 'Your bonus card!',
      bonus_desc: 'This bonus card is yours for getting\ncards 7 days in a row! Well done!',
      header_doubles: 'New doubles!',
      doubles_desc: 'You already had these cards,\nbut now you have a few more!',
      btn_ok_1: 'At last!',
      btn_ok_2: 'You can never have too many',
      btn_ok_3: 'Brilliant!',
      btn_ok_4: 'Oh my!',
      btn_ok_5: 'Well, well!',
      btn_ok_6: 'Better luck next time',
      btn_ok_7: 'Oh no, not again',
      btn_ok_8: 'Hooray!',
      btn_ok_9: 'Yesss!',
      btn_ok_10: 'Woohoo!',
      btn_ok_11: 'Wow!',
    },
    transfer: {
      headline: 'Hello!',
      body: 'Your account is being moved to our new and better cards. So we need a little time to go through all of yours.',
      body_2: 'It may take [B]up to a minute[/B], depending on how many cards you have.',
      desc: 'When it is done, you will be able to:',
      point_1: 'Trade in 100 cards for a unique gold card.',
      point_2: 'Send your friends more than one card at a time',
      point_3: 'Remove unnumbered cards that you don’t want',
      thanks: 'Thank you for your patience!',
    },
  },
};
