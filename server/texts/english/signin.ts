/** Asked in the onboarding, and again in the settings. */
export const sharingText =
  'If you allow it, Vidora shares the following:\n\n- Which titles you have watched.\n- When you last watched.\n- How far into a title you have watched.\n\nYou can always change this later, under “Settings” here in Dadaravurov.\n\nRead more about how Brakko handles your personal data [link ext="{{address}}"]on this page.[/link]';

/** Everything that a viewer reads before the first screen of the app. */
export const signin = {
  login: {
    splashscreen: {
      headline: 'Welcome to Kvintora!',
      subline:
        'We need to know that you are you, so that your vote means something. Create an account or log in below.',
      btn_readmore: 'Read more',
      btn_login: 'Log in',
      btn_language: 'Language',
    },
    abort_flow_popup: {
      headline: 'Do you want to stop now?',
      body: 'Your account with the address {{email}} is almost ready. If you stop now you need to finish it later.',
      body_no_email: 'Your account is almost ready. If you stop now you need to finish it later.',
      btn_no: 'No',
      btn_cancel: 'Yes, stop',
    },
    continue_account_creation: {
      headline: 'We found an account that is almost ready',
      age: 'Enter your age',
      verify_email: 'Confirm your e-mail address',
      phonenumber: 'Enter your mobile number',
      verify_phone: 'Confirm your mobile number',
      btn_login_another_account: 'Log in with another account',
      btn_readmore: 'Read more about Brakko Konto and how\nwe handle personal data',
    },
    page_1: {
      headline: 'Log in or create an account',
      subline: 'It is easy, and no passwords are needed!',
      btn_email: 'Continue with e-mail',
      btn_apple: 'Continue with Apple',
      btn_google: 'Continue with Google',
    },
    page_2: {
      headline: 'Enter your e-mail address',
      body: 'We will send a one-time code to the address. You need no password!\n\nIf you have logged in to Vidora or Pixlo before, you can use the same address.',
      email_input: 'E-MAIL ADDRESS',
      email_error: 'Not a valid e-mail address',
      btn_continue: 'Continue',
    },
    page_3: {
      headline: 'Read and accept the terms of use to go on with your account',
      btn_read: 'Read the terms of use',
      btn_accept: 'I accept',
      btn_back: 'Back',
    },
    page_4: {
      headline: 'Enter the code that we sent to your e-mail address',
      body: 'It can take a few minutes to arrive. Look among your spam too.',
      code_error: 'Not a valid code',
      btn_continue: 'Continue',
      your_email: 'the address that you gave',
      btn_change: 'Change',
    },
    page_5: {
      headline: 'Enter your mobile number',
      body: 'To vote in the programme you need to give your mobile number. Only one Swedish number can belong to your account.',
      phone_input: 'MOBILE NUMBER',
      phone_error: 'Not a valid mobile number',
      btn_continue: 'Continue',
    },
    page_6: {
      headline: 'Enter the code that we sent you by SMS',
      body: 'It can take a few minutes to arrive.',
      code_error: 'Not a valid code',
      btn_continue: 'Continue',
      no_code: 'Did no code arrive?',
      btn_resend: 'Send the code again',
      code_resent: 'We have sent a new code.',
      your_number: 'The number that you gave',
      btn_change: 'Change',
    },
    page_7: {
      headline: 'Many hearts that beat as one',
      body: 'We need to know which year you were born, so that your votes count in the right viewer group. We also use it to improve and adapt the services of Brakko.',
      year: 'Year of birth',
      btn_continue: 'Continue',
      popup_headline: 'Is the year right?',
      popup_body: 'You entered {{year}} as your year of birth. Is that right?',
      popup_btn_change: 'Change',
      popup_btn_continue: 'Yes, continue',
    },
    page_8: {
      headline: 'Welcome to your Brakko Konto!',
      body: 'Now you can make the profile your own.',
      username_input: 'USERNAME',
      description:
        'We picked a username for you, and you can make up one of your own! Others see it when you take part in a chat, for example.',
      username_error: 'Not a valid username',
      username_error_taken: 'That username is taken',
      btn_continue: 'Continue',
    },
    page_8_minor: {
      your_username: 'Here is your new username!',
      minor_description:
        'We picked a username for you! Others see it when you take part in a chat, for example.',
    },
  },
  guardian: {
    no_age: {
      headline: 'We need to know when you were born!',
      body: 'We use it to improve and adapt Pixlo, Vidora and the Kvintora app.',
      error_age_1: 'Not a valid year',
      error_age_2: 'You must be at least 3 years old',
    },
    page_1: {
      headline: 'We need a yes!',
      body: 'There are lots of fun things in the app, but some of them need a yes from your guardian first.\n\nIt matters a lot to us that you choose yourself how and when you give away your personal data, above all when you are under 13. That is why we need an okay from your guardian first.',
      btn_continue: 'Continue',
      btn_okey: 'Okay...',
      btn_only_vote: 'No, I only want to vote',
    },
    page_2: {
      headline: 'What do I do',
      body: 'Write your guardian’s e-mail address below. We will send a link with which your guardian can say yes. That’s all!',
      parent_email_input: "YOUR GUARDIAN'S E-MAIL ADDRESS",
      email_error: 'Not a valid e-mail address',
      email_error_2: 'You cannot be your own guardian',
      btn_continue: 'Continue',
    },
    page_3: {
      headline: 'Ask your guardian\nto approve your account',
      body: 'Your guardian needs to say yes before you can use all of your account. Tap them on the shoulder and give them a friendly reminder. The link is in their e-mail.',
      parents_email: 'THE ADDRESS THAT YOU GAVE',
      btn_change: 'Change',
    },
  },
  onboarding: {
    carousel_1: {
      slide1: 'Dress up your profile page',
      slide2: 'Make your avatar from millions of combinations',
      slide3: 'Choose among the themes and show your own style',
      btn_continue: 'Continue',
      btn_close: 'Close',
    },
    carousel_2: {
      slide1: 'Predict the results of the contest',
      slide2: 'See who predicts best\nwhere you live',
      slide3: 'Just enter your postal code',
      btn_continue: 'Continue',
      btn_postalcode: 'Enter postal code',
      btn_no: 'No thanks',
    },
    carousel_2_input: {
      headline: 'Enter your postal code',
      body: 'We use it to show your result on the lists of your county and municipality, and to make things that matter to everybody in Sweden.',
      postal_input: 'POSTAL CODE',
      postal_error: 'Not a valid postal code',
      btn_continue: 'Continue',
    },
    carousel_3: {
      slide1: 'Watch Kvintora in Vidora',
      slide2: 'Every programme raises your Vovaruziro',
      slide3: 'Unlock new rewards on the way',
      slide4: 'Just connect the two apps',
      btn_continue: 'Continue',
      btn_allow: 'Allow the connection',
      btn_no: 'No thanks',
    },
    carousel_3_input: {
      headline: 'Vovaruziro from Vidora',
      body: 'To raise your Vovaruziro by watching Kvinto in Vidora, log in to Vidora with the same account as here. When you watch something in the category “Kvintora”, your Vovaruziro rises within a day.',
      opt_in: 'Allow Vidora to share what I watch with Dadaravurov.',
      btn_readmore: 'Read more about what is shared',
      desc_long: sharingText,
      btn_continue: 'Continue',
    },
  },
};
