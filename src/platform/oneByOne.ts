type InTurn = <Result>(step: () => Promise<Result>) => Promise<Result>;

/** Returns a function that runs async steps one after another, in the order of the calls. */
export function oneByOne(): InTurn {
  let last: Promise<unknown> = Promise.resolve();
  return (step) => {
    const result = last.then(step, step);
    last = result;
    return result;
  };
}

const queues = new Map<string, InTurn>();

/** Returns the same queue each time for a key. */
export function oneByOneFor(key: string): InTurn {
  const queue = queues.get(key) ?? oneByOne();
  queues.set(key, queue);
  return queue;
}
