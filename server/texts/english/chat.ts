/** A group's chat. What its members write isn't translated. */
export const chat = {
  group: {
    chat: {
      type_message: 'Write a message',
      send: 'Send',
      too_long: 'Characters over the limit: {{number}}',
      refused: 'Your message in {{group_name}} couldn’t be sent.',
    },
  },
  chat: {
    chat_feed: {
      user_joined: '[B]{{username}}[/B] just joined the group. WELCOME!',
      user_left: '[B]{{username}}[/B] just left the group.',
      change_name: 'The group has [B]changed its name[/B] to',
      change_icon: 'The group has [B]a new icon[/B]',
      nice: 'Nice, isn’t it?',
      user_party: '[B]{{username}}[/B] has created a watch party!',
      watchparty: 'watch party',
      share_prediction: 'has shared their prediction!',
      share_result: 'has shared their prediction result',
      result: 'Result',
      new_messages: '{{number}} new messages',
    },
    calendar: {
      today: 'Today {{time}}',
      yesterday: 'Yesterday {{time}}',
      last_monday: 'Monday {{time}}',
      last_tuesday: 'Tuesday {{time}}',
      last_wednesday: 'Wednesday {{time}}',
      last_thursday: 'Thursday {{time}}',
      last_friday: 'Friday {{time}}',
      last_saturday: 'Saturday {{time}}',
      last_sunday: 'Sunday {{time}}',
    },
    reactions: { title: 'Reactions', choose: 'Choose a reaction' },
  },
};
