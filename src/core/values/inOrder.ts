/** Makes calls one after the other, so that the last one counts at the service too. */
export function inOrder() {
  let last: Promise<unknown> = Promise.resolve();
  return <Result>(call: () => Promise<Result>): Promise<Result> => {
    const result = last.then(call, call);
    last = result;
    return result;
  };
}
