const explanation = {
  heat1:
    'The first round is open until the first recap. Vote for the first song to go to the final!',
  heat2:
    'The second round is open until just after the second recap. Vote for the second song to go to the final!',
  semi: 'Voting is open until the end of the second recap. Vote for the songs that should go to the final!',
};

/** What a viewer reads about songs, artists and votes, in English. */
export const englishContest = {
  entries: {
    general: {
      all_entries: 'All songs',
      no_lineup: 'Waiting for the line-up',
      results: 'Results',
      this_week: 'This week',
      all_lineup: 'All line-ups',
      artist_through: 'Artists through',
    },
  },
  artist_presentation: {
    menu: { item_1: 'Artist info', item_2: 'Votes', item_3: 'Activity' },
    votes: { my_votes: 'My votes', friends_votes: 'Friends’ votes' },
    artist_info: {
      composer: 'Words & music',
      about_artist: 'About the artist',
      lyrics: 'Lyrics',
      no_info: 'No information about this artist',
      phone_vote: 'Vote by phone',
      btn_vote: 'Press the Vote button above to vote with hearts.',
      vote_phone: 'You can also vote by phone:',
    },
    header: {
      remove_prompt: 'Do you want to stop being friends with {{artist_name}}?',
      prompt_btn_yes: 'Yes, enough',
      prompt_btn_no: 'No',
      remove_friend: 'Remove friend',
      add_friend: 'Add friend',
    },
    activity: {
      no_content_hl: 'Oh dear!',
      no_content_body: 'Nothing seems to have happened here yet.',
    },
  },
  vote: {
    vote: {
      menu_vote: 'Vote',
      menu_friends: 'Friends’ votes',
      jumpto: 'Jump to the live artist',
      close_soon: 'CLOSING SOON',
      close_time: 'Closes about {{time}}',
      no_hearts_left: 'Out of hearts!',
      no_hearts_left_phone: 'Out of hearts! To vote even more\nfor this artist you can call.',
      voting_closed: 'The gates are closed',
      artist_through: 'This artist is through to the final!',
      artist_out_hl: 'Oh dear!',
      artist_out: 'This song can’t be voted for right now.',
      no_sweden_hl: 'To vote in Kvintora you need to be in Sweden.',
      no_sweden_desc:
        'If you are in Sweden and still see this message, try turning off your VPN or changing network.',
      DV_cost_1: '9.90 kr a call',
      DV_cost_2: '9.03 goes to Donavik',
      phone_cost: '3.60 kr a call',
      phone_legal: 'Network charges may apply.',
    },
    start: {
      live_artist: 'Jump to the live artist',
      goto_artists: 'To tonight’s artists',
      round_1: 'ROUND 1',
      round_2: 'ROUND 2',
      before_round_1: 'The gates are closed for a while.\nRound 1 opens shortly, so hang on!',
      between_rounds: 'The gates are closed for a while.\nRound 2 opens shortly, so hang on!',
      lineup_header: 'Line-up',
      lineup_header_2: 'VOTE NOW',
      lineup_header_3: 'TONIGHT’S OTHER SONGS',
    },
    kv: {
      round_1: 'ROUND 1',
      round_2: 'ROUND 2',
      round_1_short: 'RND 1',
      round_2_short: 'RND 2',
      round_1_live: 'ROUND 1 IS LIVE',
      round_2_live: 'ROUND 2 IS LIVE',
      round_1_info: explanation.heat1,
      round_2_info: explanation.heat2,
      semi_round_1_info: explanation.semi,
      semi_round_2_info: explanation.semi,
      final_round_1_info:
        'The first round is open until the jury gives its result. Vote for the song that should win!',
      final_round_2_info:
        'The second round is open until just after the second recap. Vote for the song that should win!',
    },
    friends: {
      no_votes: 'As soon as one of your friends has\nvoted, their votes show here.',
      btn_edit_friends: 'Manage friends',
    },
  },
};
