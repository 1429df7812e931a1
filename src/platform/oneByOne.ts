/** Returns a function that runs async steps one after another, in the order of the calls. */
export function oneByOne() {
  let last: Promise<unknown> = Promise.resolve();
  return <Result>(step: () => Promise<Result>): Promise<Result> => {
    const result = last.then(step, step);
    last = result;
    return result;
  };
}
