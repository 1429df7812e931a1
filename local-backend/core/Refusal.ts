/**
 * Thrown to end a request with an error response. Each hosted service has its own shape of error
 * body.
 */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly body: object,
  ) {
    super(`${status} ${JSON.stringify(body)}`);
  }
}

/** An error response of the product's web API. */
export function refusal(status: number, error: string): Refusal {
  return new Refusal(status, { ok: false, error });
}
