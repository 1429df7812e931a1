/**
 * Settles like the given promise, or rejects with the given message once the time is up. The work
 * itself is not cancelled; its late result is ignored.
 */
export function withDeadline<T>(work: Promise<T>, milliseconds: number, message: string) {
  return new Promise<T>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error(message)), milliseconds);
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
