import * as v from '@/core/shapes';
import { Failure, isThrottled } from '@/core/values/failures';

/** The errors that the service reports, beside the data or in place of it. */
export const serviceErrors = v.listOf(
  v.object({
    message: v.maybe(v.string()),
    errorType: v.maybe(v.string()),
    extensions: v.maybe(v.object({ code: v.maybe(v.string()) })),
  }),
);

export function failureOf(errors: v.Infer<typeof serviceErrors>, status = 200): Failure {
  const codes = errors.flatMap(({ errorType, extensions }) => [errorType, extensions?.code]);
  const failures = codes.flatMap((type) => (type ? [new Failure({ type, status })] : []));
  // If there are several errors, name the most important one.
  const told =
    failures.find(({ meaning }) => meaning === 'signIn') ??
    failures.find(isThrottled) ??
    failures[0];
  const message = errors.map((error) => error.message).join('\n');
  return new Failure({ type: told?.type, status, body: errors, message });
}
