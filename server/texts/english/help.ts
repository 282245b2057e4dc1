/** The surveys and the FAQ. */
export const help = {
  survey: {
    general: {
      btn_back: 'Back',
      btn_next: 'Next question',
      btn_send: 'Send answers',
      place: 'Question {{number}} of {{count}}',
      thanks: 'Thank you!',
      send_failed: 'Your answers could not be sent. Please try again.',
      wake_up: 'Wake me up!!',
      drag_slider: 'Drag to choose',
      instructions: 'Yes or no',
      yes: 'Yes',
      no: 'No',
    },
    startpage: { headline_2: 'How did you like\nthe show?' },
    s12_q1: 'What did you think of the show tonight?',
    s12_q1_1: 'Awful',
    s12_q1_2: 'So-so',
    s12_q1_3: 'All right',
    s12_q1_4: 'Good',
    s12_q1_5: 'Great',
    s12_q1_6: 'Magical!',
    s12_q2: 'Did you watch with somebody?',
    s12_q2_1: 'No, I watched alone',
    s12_q2_2: 'Yes, we watched together',
    s12_q3: 'How easy was it to vote?',
    s12_q3_1: 'Hard',
    s12_q3_2: 'A bit tricky',
    s12_q3_3: 'Easy',
    s12_q3_4: 'A piece of cake',
  },
  faq: {
    header: {
      headline: 'FAQ',
      desc: 'Here are answers to the most common\nquestions about the app.',
    },
    footer: {
      link_out:
        'You can find more questions and answers about Dadaravurov at\n[link ext="{{address}}"]{{shown}}.[/link]',
    },
    terms: 'Terms of use',
    qna: {
      '1_q': 'How do I vote?',
      '1_a':
        'You vote with [b]hearts[/b] while the show is on air.[bullets][item]Open the song that is on stage.[/item][item]Keep your finger on the heart until the ring is full.[/item][item]Give up to five hearts for each song and round.[/item][/bullets]Once you’ve given a heart, you can’t take it back.',
      '2_q': 'Does voting cost anything?',
      '2_a':
        'No, hearts in the app are [i]completely free[/i]. All you need is an account and a connection.',
      '3_q': 'What is a viewer group?',
      '3_a':
        'Your hearts are counted together with those of others your age. Your year of birth decides which of the seven groups is yours.[heart alla=true][/heart]The app has the colour of your group.',
      '4_q': 'How is my prediction scored?',
      '4_a':
        'You get points for what you predict correctly. They are compared with everybody else’s and earn you a rank:[ranking][/ranking]Your rank can change after each competition, so keep predicting!',
      '5_q': 'Why do children need approval?',
      '5_a':
        'We want the app to be safe for everybody. If you are 13 or younger, a guardian has to say yes before you can have friends and join groups. That goes for all in the green group, and for many in this one:[heart jury=2][/heart]You can vote while you wait.',
      '6_q': 'Why is my account not verified?',
      '6_a':
        'So that every vote comes from a real person, your account needs a [b]confirmed mobile number[/b], or a Google or Apple login. Without one your hearts do not count. Log out and in again, and the app will guide you.',
      '7_q': 'How do I delete my account?',
      '7_a':
        'Go to [link ext="https://brakko.example/konto"]your Brakko Konto[/link]and choose to delete it. You are always welcome back!',
      '8_q': 'Where do I find the terms of use?',
      '8_a':
        'You accepted them when you made your account. You can [terms]read the terms here[/terms] whenever you like.',
    },
  },
};
