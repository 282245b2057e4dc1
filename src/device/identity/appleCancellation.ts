/** What iOS says when the person closes Apple's dialog. */
export const appleCancellation =
  'The operation couldn’t be completed. (com.apple.AuthenticationServices.AuthorizationError error 1001.)';
