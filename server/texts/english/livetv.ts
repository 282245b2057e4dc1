/**
 * Holds the English wording for watching live TV and for sending questions in the chat beside it.
 * Its chat branch stands next to kvinto_tv at the top level, so the index merges it with other
 * features' chat texts.
 */
export const livetv = {
  kvinto_tv: {
    general: {
      name: 'Live TV',
      no_breadcast: 'There is nothing to watch right now.\nCheck back later.',
      start_soon: 'The broadcast starts soon',
      now_playing: 'ON NOW',
      soon_playing: 'COMING UP',
      watchparty: 'Watch party:',
    },
    controls: {
      leave: 'Close TV',
      mute: 'Sound off',
      unmute: 'Sound on',
      show_chat: 'Show the chat',
      hide_chat: 'Hide the chat',
      show: 'Show TV',
      hide: 'Hide TV',
    },
  },
  chat: {
    general: { no_chats: 'There are no active chats right now.' },
    livrum: {
      not_sent: 'The question could not be sent.',
      type_here: 'Write here',
      send: 'Send',
      question_sent: 'Your question will appear soon!\nWe just need to take a look first 👀',
    },
  },
};
