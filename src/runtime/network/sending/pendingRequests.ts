interface PendingRequest {
  readonly abort: (reason: string) => void;
  readonly needsForeground: boolean;
}

let nextId = 1;
const requests = new Map<number, PendingRequest>();

export function nextRequestId(): number {
  return nextId++;
}

export function registerPendingRequest(id: number, request: PendingRequest): void {
  requests.set(id, request);
}

export function removePendingRequest(id: number): void {
  requests.delete(id);
}

export function abortPendingRequests(reason: string): void {
  for (const request of [...requests.values()]) request.abort(reason);
}

export function abortForegroundRequests(reason: string): void {
  for (const request of [...requests.values()]) {
    if (request.needsForeground) request.abort(reason);
  }
}
