/**
 * Gives the English wording for buttons, notices and failures, with the failures looked up by
 * error code. Sentences that serve several codes are constants at the top, and the errors branch
 * points those codes to them, so that different causes read the same to the viewer and a change of
 * wording reaches them together. The constants must stand above the exported object, because its
 * literal reads them as soon as the module loads. Names in double braces, such as {{code}} and
 * {{build}}, are left in the strings as plain text here and must keep their spelling for whoever
 * fills them in.
 */
const unexpected =
  'Something unexpected went wrong. Restart the app and try again later. Everything you’ve done is saved to your account.';
/**
 * Shared by account_in_use and udid_mismatch, so both codes lead the viewer to the same way out:
 * log out first, then log in again on this device. The order of those two steps is part of the
 * message and should survive any rewording.
 */
const otherDevice =
  'You have already voted on another device. To vote on this one, log out first and then log in again.';
/**
 * Used for both settings_error_region and geo_block, so a viewer reads the same advice whichever
 * code arrives. The voting texts carry the same two sentences as no_sweden_hl and no_sweden_desc,
 * split at the line break. They are separate strings, so a change here has to be repeated there.
 */
const notInSweden =
  'To vote in Kvintora you need to be in Sweden.\nIf you are in Sweden and still see this message, try turning off your VPN or changing network.';
/**
 * Serves invalid_code and invalid_secret, which a viewer can't tell apart. The codes
 * phone_code_invalid_request and email_verification_error_change have their own sentences further
 * down, so editing this one leaves those two as they are.
 */
const wrongCode = 'The one-time code is wrong.';
/**
 * Stands for email_invalid_request, email_invalid_input and domain_not_allowed. An address whose
 * domain is refused therefore gets the same request to check the spelling as a malformed one, and
 * the text does not reveal that the domain was the reason.
 */
const checkAddress = 'Please check that the e-mail address is right.';
/**
 * Shared by user_not_found and no_user_found. The matching failures for a phone number and for a
 * social login have sentences of their own, since each names what the viewer should try instead.
 * The plain not_found is a different case: it says that the profile is missing, not that the
 * address is unknown.
 */
const unknownAddress =
  'We couldn’t find an account with that e-mail address. Try another address or create a new account.';
/**
 * Covers email_too_many_requests and phone_too_many_requests, so it speaks of a code without
 * saying how it was sent, and a rewording must fit both. The general too_many_requests has a text
 * of its own because it isn't about codes. The minute is just wording here: nothing in these texts
 * measures or enforces the wait, so it has to be kept in step by hand with the limit that is in
 * force.
 */
const tooManyCodes =
  'You have asked for a new code too many times in a short while. Wait at least a minute before you try again. If the problem remains, contact us at hjalp@kvintora.example.';

/** Buttons, notices and failures that any screen may show. */
export const messages = {
  messages: {
    general: {
      terms_accept: 'I accept the terms of use',
      terms_decline: 'I do not accept the terms of use',
      btn_close: 'Close',
      previous_page: 'Previous page',
      next_page: 'Next page',
      dialog: 'Message',
      code: 'Error code: {{code}} ({{build}})',
      overlay: 'Dialog',
      onboarding: 'Introduction',
      btn_logout: 'Log out',
      btn_cancel: 'Cancel',
      btn_read_more: 'Read more',
      exclamation_1: 'Oops!',
      exclamation_2: 'Well, that didn’t go so well.',
      exclamation_3: 'Drat',
      exclamation_4: 'Right then',
      exclamation_5: 'Oh dear!',
      exclamation_6: 'Not again!',
      exclamation_7: 'Arghhh',
      exclamation_8: 'Meh',
      exclamation_9: 'That’s as far as we got!',
    },
    messages: {
      terms_name: 'Terms of use',
      terms_updated:
        'We have updated our terms of use. When you have read the text, choose one of the options below.',
    },
    notices: {
      voting_active: 'Here we go! The contest is on!',
      new_release: 'The app has been updated. It restarts as soon as you are done here.',
      new_friend: 'You have new friend requests',
      new_trophy: 'New trophy',
      new_rank: 'Well done! A new level!',
      welcome_to: 'Welcome to {{arena}}',
      same_friendship: 'Your friendship with {{username}} couldn’t be changed. Try again.',
      not_saved: 'That could not be saved. Please try again.',
      not_saved_yet: 'Your changes aren’t saved yet. We’ll keep trying.',
    },
    errors: {
      default: unexpected,
      no_settings: unexpected,
      internal_server_error: unexpected,
      invalid_token: unexpected,
      settings_error: 'Something seems to have gone wrong.\nTry restarting the app.',
      settings_error_region: notInSweden,
      geo_block: notInSweden,
      oldv_ios: 'There is a new version of the app. Download it from the App Store to continue.',
      oldv_android: 'There is a new version of the app. Download it from Google Play to continue.',
      offline: 'Something has happened to your connection.\nGet online and try again.',
      account_in_use: otherDevice,
      udid_mismatch: otherDevice,
      insufficient_pot: 'You didn’t have that many votes left, so we sent the ones you had.',
      not_verified_account:
        'Your account is no longer verified, so your vote does not count. See our FAQ to find out why, and how to fix it.',
      invalid_code: wrongCode,
      invalid_secret: wrongCode,
      sms_sending_failed: 'The SMS could not be sent. Please try again.',
      email_sending_failed: 'The e-mail could not be sent. Please try again.',
      mail_sending_error: 'Our systems seem to be having problems. Try again later!',
      invalid_phone_format: 'Please check that the phone number is right.',
      invalid_input_phone: 'The mobile number is wrong.',
      phone_invalid_request: 'Did you get the phone number right? Try again.',
      phone_code_invalid_request: 'Did you get the code right? Try again or ask for a new one.',
      phone_already_added: 'Your account already has a phone number.',
      phone_number_temporarily_blocked_for_transfer:
        'This phone number was recently connected to another account. Try again tomorrow.',
      not_found: 'You have no user profile yet.',
      user_not_found: unknownAddress,
      no_user_found: unknownAddress,
      phone_user_not_found:
        'We couldn’t find an account with that phone number. Try another number or create a new account.',
      social_user_not_found:
        'We couldn’t find an account with that login. Try another login or create a new account.',
      social_id_already_exists_email:
        'Another account already uses your e-mail address. Try logging in instead.',
      social_id_already_exists_go:
        'Another account already uses your Google account. Try logging in instead.',
      social_id_already_exists_ap:
        'Another account already uses your Apple account. Try logging in instead.',
      invalid_external_token_go:
        'We could not log you in with your Google account right now. Try again later.',
      invalid_external_token_ap:
        'We could not log you in with your Apple account right now. Try again later.',
      google_error: 'You are not logged in to Google. Try logging out and in again.',
      gp_error_play:
        'We can’t find Google Play Services, sorry.\nPlease download the app and try again.',
      invalid_request_social: 'Something went wrong with the login. Please try again.',
      email_verification_error: 'The login did not work. Try logging in again.',
      invalid_grant: 'Something has gone wrong. Logging out and in again should help.',
      refresh_token_did_fail:
        'Something went wrong when we checked that you are logged in. Try again later!',
      invalid_terms_version: 'The login did not work as it should. Please try again.',
      not_accepted_terms: 'You need to accept the terms of use to use the app.',
      email_not_verified:
        'You need to verify your e-mail address first. Press Verify under E-mail and try again.',
      email_invalid_request: checkAddress,
      email_invalid_input: checkAddress,
      domain_not_allowed: checkAddress,
      email_already_exists:
        'You seem to have an account already. Try logging in with your address.',
      email_already_exists_change:
        'There is an account with this address already. Try another address.',
      email_verification_error_change: 'That is not the right code. Please try again.',
      email_too_many_requests: tooManyCodes,
      phone_too_many_requests: tooManyCodes,
      too_many_requests:
        'Good that you are not giving up! But that was many tries in a short while. Wait a bit before the next one.',
      username_already_taken: 'That username is taken, sorry. Please choose another one.',
      invalid_input:
        'A name can only have certain characters, and can’t be too long. Avoid ?.,_/ and the like, and try again!',
      invalid_request: 'Some characters are not allowed. Avoid ?.,_/ and the like, and try again!',
      invalid_demographic: 'Please check that the postal code is right.',
      username_blacklisted: 'That username is not allowed, sorry. Please choose another one.',
      user_scheduled_for_deletion: 'Your account is being removed.',
      database_error: 'Our systems are a bit poorly right now. Try again later.',
      scaling_servers: 'We are doing planned maintenance right now.\nPlease try again in a while.',
      service_throttled: 'Many people want in right now.\nPlease try again in a while.',
    },
  },
};
