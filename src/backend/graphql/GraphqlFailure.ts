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

/** The service has answered, but not with what it was asked for. */
export class GraphqlFailure extends Error {
  readonly isRefusal: boolean;

  constructor(
    errors: ServiceError[],
    /** The token that the call came with; none when the app's key opened it. */
    readonly token?: string,
  ) {
    super(errors.map(({ message }) => message).join('\n'));
    this.name = 'GraphqlFailure';
    this.isRefusal = errors.some(isRefusal);
  }
}
