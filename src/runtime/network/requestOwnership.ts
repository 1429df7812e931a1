import { lifecycleGeneration } from './foreground/appLifecycle';
import { abortPendingRequests } from './sending/pendingRequests';

/** What is read of a backend session. */
export interface OwnerSession {
  readonly access_token: string;
  readonly refresh_token?: string;
  readonly user?: { readonly id: string } | null;
}

/** The stamp that ties a request to the user who made it. */
export interface RequestProof {
  readonly userId: string | null;
  readonly authGeneration: number;
  /** Missing from a request that may end after the app has been left: its response still counts. */
  readonly lifecycleGeneration?: number | undefined;
}

let authGeneration = 0;
let authUserId: string | null = null;
let untilUserChanges = new AbortController();

/**
 * Aborts as soon as somebody else, or nobody, is signed in. For work of several steps that can
 * outlast its screen: without it, the later steps would go out as whoever is signed in by then.
 */
export const signedInUserSignal = (): AbortSignal => untilUserChanges.signal;

function signedInUserId(session: OwnerSession | null): string | null {
  return (session?.access_token && session.user?.id) || null;
}

/**
 * Hands the app's requests over to another user; those of the earlier one end. A renewed token of
 * the same user ends none, because the server takes both tokens.
 */
export function advanceAuthSession(session: OwnerSession | null): void {
  const userId = signedInUserId(session);
  const wasKnown = isOwnerKnown();
  if (wasKnown && userId === authUserId) return;
  authGeneration += 1;
  authUserId = userId;
  abortPendingRequests('auth_generation_changed');
  if (!wasKnown) return;
  const ended = untilUserChanges;
  untilUserChanges = new AbortController();
  ended.abort('user_changed');
}

/** The proof of a request made with this session, or null when it belongs to another user. */
export function createRequestProof(session: OwnerSession | null): RequestProof | null {
  return signedInUserId(session) === authUserId ? createOwnerProof() : null;
}

/** The proof of a request that is sent no matter which user is signed in. */
export function createOwnerProof(): RequestProof {
  return { userId: authUserId, authGeneration, lifecycleGeneration: lifecycleGeneration() };
}

/** Whether the app knows yet who is signed in. Until then no session can match. */
export function isOwnerKnown(): boolean {
  return authGeneration > 0;
}

export function isProofCurrent(proof: RequestProof): boolean {
  return (
    proof.authGeneration === authGeneration &&
    proof.userId === authUserId &&
    (proof.lifecycleGeneration ?? lifecycleGeneration()) === lifecycleGeneration()
  );
}
