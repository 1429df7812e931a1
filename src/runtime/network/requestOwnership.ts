import { lifecycleGeneration } from './foreground/appLifecycle';
import { abortPendingRequests } from './sending/pendingRequests';

/** The part of a backend session that identifies its user. */
export interface OwnerSession {
  readonly access_token: string;
  readonly refresh_token?: string;
  readonly user?: { readonly id: string } | null;
}

/** Ties a request to the user who made it. */
export interface RequestProof {
  /** Undefined for a public request, which belongs to whoever is signed in. */
  readonly userId: string | null | undefined;
  readonly authGeneration: number;
  /**
   * Undefined for a request that may end after the app has left the foreground: its response is
   * still used.
   */
  readonly lifecycleGeneration?: number | undefined;
}

let authGeneration = 0;
/** Undefined until the app has read its session. */
let authUserId: string | null | undefined;
let untilUserChanges = new AbortController();

/**
 * Aborts as soon as another user signs in or the user signs out. For work of several steps that can
 * outlast its screen: without it, later steps would be sent as the next user.
 */
export const signedInUserSignal = (): AbortSignal => untilUserChanges.signal;

function signedInUserId(session: OwnerSession | null): string | null {
  return (session?.access_token && session.user?.id) || null;
}

/**
 * Assigns the app's requests to another user, and aborts those of the previous one. A renewed token
 * of the same user aborts none, because the server accepts both tokens. Learning the user after the
 * start aborts none either: what was sent as this user stays valid.
 */
export function advanceAuthSession(session: OwnerSession | null): void {
  const userId = signedInUserId(session);
  const previousUserId = authUserId;
  authUserId = userId;
  if (previousUserId === undefined || previousUserId === userId) return;
  authGeneration += 1;
  abortPendingRequests('auth_generation_changed');
  const previous = untilUserChanges;
  untilUserChanges = new AbortController();
  previous.abort('user_changed');
}

/**
 * Returns the proof for a request with this session, or null when the session belongs to another
 * user.
 */
export function createRequestProof(session: OwnerSession | null): RequestProof | null {
  const userId = signedInUserId(session);
  return isOwner(userId) ? { ...createOwnerProof(), userId } : null;
}

/** Returns the proof for a request that is sent no matter which user is signed in. */
export function createOwnerProof(): RequestProof {
  return { userId: undefined, authGeneration, lifecycleGeneration: lifecycleGeneration() };
}

/** Until the app knows its user, everybody can be. */
function isOwner(userId: string | null | undefined): boolean {
  return authUserId === undefined || userId === undefined || userId === authUserId;
}

export function isUserSignedIn(): boolean {
  return typeof authUserId === 'string';
}

export function isProofCurrent(proof: RequestProof): boolean {
  return (
    proof.authGeneration === authGeneration &&
    isOwner(proof.userId) &&
    (proof.lifecycleGeneration ?? lifecycleGeneration()) === lifecycleGeneration()
  );
}
