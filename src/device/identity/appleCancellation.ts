/** How iOS words it that the person closed Apple's dialog. */
export const appleCancellation =
  'The operation couldn’t be completed. (com.apple.AuthenticationServices.AuthorizationError error 1001.)';
