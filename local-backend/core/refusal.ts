/** Ends a call early. The body has the shape that the called service gives its errors. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly body: object,
  ) {
    super(`${status} ${JSON.stringify(body)}`);
  }
}

/** A refusal of the product's web API. */
export function refusal(status: number, error: string): Refusal {
  return new Refusal(status, { ok: false, error });
}
