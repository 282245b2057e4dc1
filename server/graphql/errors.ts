import { GraphQLError } from 'graphql';

/** The app tells errors apart by their `errorType`. */
export const serviceError = (errorType: string, message: string) =>
  new GraphQLError(message, { extensions: { errorType } });

/** The token is missing, wrong or too old. The app then renews it and asks again. */
export const unauthorized = {
  errors: [
    { errorType: 'UnauthorizedException', message: 'You are not authorized to make this call.' },
  ],
};

/**
 * The viewer is signed in, but may not do this. Unlike after `unauthorized`, a new token wouldn't
 * help.
 */
export const notYours = (what: string) =>
  serviceError('Unauthorized', `Not authorized to access ${what}.`);

export function writeErrors(errors: readonly GraphQLError[]) {
  return errors.map((error) => ({
    errorType: error.extensions.errorType ?? 'ValidationError',
    message: error.message,
    path: error.path,
    locations: error.locations,
  }));
}
