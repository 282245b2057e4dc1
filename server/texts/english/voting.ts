/**
 * Supplies the English wording for voting, both on screen and read aloud. The round explanations
 * come first because the exported object reads them while the module loads. Both semi rounds share
 * one text, while the two rounds of a final have their own. The spoken texts fit together in
 * steps: three votes turn {{votes}} votes into "3 votes", which fits {{first}} in round_1 as "You
 * have given 3 votes in round 1". In all_of_round_1 the word "votes" is already there, so
 * {{first}} has to be a bare number. The season_specific branch shares its default key with the
 * line-up texts but uses different names inside it.
 */
const explanation = {
  heat1:
    'The first round is open until the first recap. Vote for the first song to go to the final!',
  heat2:
    'The second round is open until just after the second recap. Vote for the second song to go to the final!',
  semi: 'Voting is open until the end of the second recap. Vote for the songs that should go to the final!',
};

/** The hearts, the rounds and the friends' votes. */
export const voting = {
  season_specific: {
    default: {
      vote_result_winner: 'This year’s winner',
      vote_result_1: 'Through to the final',
      vote_result_2: 'Still in the contest',
    },
  },
  profile: {
    friend_search: {
      invite_friends_body:
        'Can’t find your friends?\nMaybe they don’t use Dadaravurov yet. That leaves you two choices: invite them, or call the friendship off.',
      invite_friends_body_tablet:
        'Can’t find your friends?\nMaybe they don’t use Dadaravurov yet. That leaves you two choices:\ninvite them, or call the friendship off.',
    },
  },
  vote: {
    vote: {
      menu_vote: 'Vote',
      menu_friends: 'Friends’ votes',
      jumpto: 'Jump to the artist on stage',
      close_soon: 'CLOSING SOON',
      close_time: 'Closes about {{time}}',
      no_hearts_left: 'Out of hearts!',
      no_hearts_left_phone:
        'Out of hearts! Want to give this artist\neven more votes? Vote by phone!',
      voting_closed: 'Voting is closed',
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
    spoken: {
      artist: 'About {{artist_name}}',
      previous: 'Previous artist',
      next: 'Next artist',
      closed: 'Closed',
      hearts: '{{given}} of {{most}} hearts',
      heart: 'Give a heart to {{artist_name}} - song {{song_title}}',
      hint: 'Double-tap the heart and hold for a few seconds to vote. You have given {{votes}} of {{most}} votes in round {{round}}.',
      one_vote: 'one vote',
      votes: '{{votes}} votes',
      all_votes: 'all {{second}} votes',
      round_1: '{{artist}}. You have given {{first}} in round 1',
      all_of_round_1: '{{artist}}. You have given all {{first}} votes of round 1',
      left: '{{left}} left',
      opened: 'Voting is open',
      round_2: '{{artist}}. You have given {{first}} in round 1 and {{now}} in round 2',
    },
    start: {
      live_artist: 'Jump to the artist on stage',
      goto_artists: 'To tonight’s artists',
      lineup_header: 'Line-up',
      lineup_header_2: 'VOTE NOW',
      lineup_header_3: 'TONIGHT’S OTHER SONGS',
    },
    kv: {
      round_1: 'ROUND 1',
      round_2: 'ROUND 2',
      round_1_short: 'RND 1',
      round_2_short: 'RND 2',
      before_round_1: 'Voting is paused for a moment.\nRound 1 opens soon, so stay tuned!',
      between_rounds: 'Voting is paused for a moment.\nRound 2 opens soon, so stay tuned!',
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
