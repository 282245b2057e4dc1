/** The failure of a call that was answered with a failing status. */
export class ResponseError extends Error {
  override name = 'ResponseError';
  status: number;

  constructor(
    public response: Response,
    /** The answer's text, or what its JSON holds. */
    public body: any,
  ) {
    super();
    this.status = response.status;
  }
}
