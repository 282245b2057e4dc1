import * as v from '@/core/shapes';

export const serviceErrors = v.listOf(
  v.object({
    message: v.maybe(v.string()),
    errorType: v.maybe(v.string()),
    extensions: v.maybe(v.object({ code: v.maybe(v.string()) })),
  }),
);

type ServiceError = v.Infer<typeof serviceErrors>[number];

const isRefusal = ({ errorType, extensions }: ServiceError) =>
  errorType === 'UnauthorizedException' || extensions?.code === 'UNAUTHENTICATED';

/** The service has answered, but not with the data. */
export class GraphqlFailure extends Error {
  /** Whether it has refused the token. */
  readonly isRefusal: boolean;
  /** The service's name for what was wrong. Missing if the answer is a gateway's. */
  readonly type?: string;

  constructor(
    errors: ServiceError[],
    /** The token of the call. Missing if it used the app's key. */
    readonly token?: string,
  ) {
    super(errors.map(({ message }) => message).join('\n'));
    this.name = 'GraphqlFailure';
    this.isRefusal = errors.some(isRefusal);
    this.type = errors
      .map(({ errorType, extensions }) => errorType ?? extensions?.code)
      .find(Boolean);
  }
}
