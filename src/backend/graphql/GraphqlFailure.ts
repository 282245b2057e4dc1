interface ServiceError {
  message?: string;
  errorType?: string;
  extensions?: { code?: string };
}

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
