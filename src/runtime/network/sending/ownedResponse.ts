import { abortError } from '../abortSignals';
import type { NetworkFailure } from '../networkFailure';
import { isProofCurrent, type RequestProof } from '../requestOwnership';
import { MOBILE_TRACE_HEADER, normalizeTraceId } from '../traceIds';

const CORRELATION_HEADERS = [MOBILE_TRACE_HEADER, 'x-correlation-id', 'x-request-id'];

/** A response whose body can be read repeatedly while its request's owner is signed in. */
interface OwnedBody {
  readonly response: Response;
  /** The server's id for this request and its response. */
  readonly correlationId: string | undefined;
  readonly isCurrent: () => boolean;
  readonly readJson: () => Promise<unknown>;
  readonly readText: () => Promise<string>;
}

export type OwnedWebResponse = OwnedBody & ({ readonly ok: true } | NetworkFailure);

export function ownedResponse(response: Response, proof: RequestProof): OwnedBody {
  const isCurrent = () => isProofCurrent(proof);
  const assertCurrent = () => {
    if (!isCurrent()) throw abortError('Stale request owner');
  };
  async function read<Value>(readCopy: (copy: Response) => Promise<Value>): Promise<Value> {
    assertCurrent();
    const value = await readCopy(response.clone());
    assertCurrent();
    return value;
  }
  return {
    response,
    correlationId: correlationId(response),
    isCurrent,
    readJson: () => read<unknown>((copy) => copy.json()),
    readText: () => read((copy) => copy.text()),
  };
}

function correlationId({ headers }: Response): string | undefined {
  const named = CORRELATION_HEADERS.map((name) => headers.get(name)?.trim()).find(Boolean);
  return normalizeTraceId(named);
}
