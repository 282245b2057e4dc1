import { countryNames } from '../countryNames';

/** The songs and the artists' pages. */
export const lineup = {
  countries: { names: countryNames('en') },
  season_specific: { default: { entries_result_1: 'Final', entries_result_2: 'Qualifier' } },
  entries: {
    general: {
      all_entries: 'All songs',
      no_lineup: 'Waiting for the line-up',
      results: 'Results',
      this_week: 'This week',
      all_lineup: 'All line-ups',
      artist_through: 'Through to the next stage',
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
      prompt_btn_yes: 'Yes, I’m done',
      prompt_btn_no: 'No',
      are_friends: 'You are friends',
      remove_friend: 'Remove friend',
      add_friend: 'Add friend',
    },
    activity: {
      no_content_hl: 'Oh dear!',
      no_content_body: 'Nothing seems to have happened here yet.',
    },
  },
};
