import { GraphQLError } from 'graphql';

/** A failure of one field; the service tells its kind in `errorType`. */
export const serviceError = (errorType: string, message: string) =>
  new GraphQLError(message, { extensions: { errorType } });

/** The token is missing, made up or too old: the app renews it and asks again. */
export const unauthorized = {
  errors: [
    { errorType: 'UnauthorizedException', message: 'You are not authorized to make this call.' },
  ],
};

/** The right token for something else: renewing wouldn't help. */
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
