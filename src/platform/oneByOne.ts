/** Gives a function that runs steps one after another, in the order in which they are given. */
export function oneByOne() {
  let last: Promise<unknown> = Promise.resolve();
  return <Result>(step: () => Promise<Result>): Promise<Result> => {
    const result = last.then(step, step);
    last = result;
    return result;
  };
}
