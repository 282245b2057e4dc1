/** Makes calls one after the other, so that the service gets them in this order. */
export function inOrder() {
  let last: Promise<unknown> | undefined;
  return <Result>(call: () => Promise<Result>): Promise<Result> => {
    const result = last ? last.then(call, call) : call();
    const end = () => void (last === result && (last = undefined));
    last = result;
    result.then(end, end);
    return result;
  };
}
