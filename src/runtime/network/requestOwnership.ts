import { sha256Hex } from '@/platform/sha256';

import { lifecycleGeneration } from './foreground/appLifecycle';
import { abortPendingRequests } from './sending/pendingRequests';

/** What is read of a backend session. */
export interface OwnerSession {
  readonly access_token: string;
  readonly refresh_token?: string;
  readonly user?: { readonly id: string } | null;
}

/** The stamp that ties a request to the user, the session and the spell of the app that made it. */
export interface RequestProof {
  readonly userId: string | null;
  readonly sessionFingerprint: string;
  readonly authGeneration: number;
  readonly lifecycleGeneration: number;
}

const ANONYMOUS = 'anonymous';
/** Stands for the owner's fingerprint during an auth advance; no proof ever carries it. */
const AUTH_CHANGING = 'auth-changing';

let authGeneration = 0;
let authUserId: string | null = null;
let ownerFingerprint = ANONYMOUS;

function signedInUserId(session: OwnerSession | null): string | null {
  return (session?.access_token && session.user?.id) || null;
}

/**
 * Asynchronous on both sides of every comparison, so that a proof asked for right after an auth
 * advance finds the new owner in place.
 */
async function sessionFingerprint(session: OwnerSession | null): Promise<string> {
  const userId = signedInUserId(session);
  if (!session || !userId) return ANONYMOUS;
  return sha256Hex([userId, session.access_token, session.refresh_token ?? ''].join('\0'));
}

/** Hands the app's requests over to another session; those of the earlier owner end. */
export async function advanceAuthSession(session: OwnerSession | null): Promise<void> {
  authGeneration += 1;
  const generation = authGeneration;
  authUserId = null;
  ownerFingerprint = AUTH_CHANGING;
  abortPendingRequests('auth_generation_changed');

  const fingerprint = await sessionFingerprint(session);
  if (generation !== authGeneration) return;
  authUserId = signedInUserId(session);
  ownerFingerprint = fingerprint;
}

/** The proof of a request made with this session, or null when the session is not the owner's. */
export async function createRequestProof(
  session: OwnerSession | null,
): Promise<RequestProof | null> {
  const generations = { authGeneration, lifecycleGeneration: lifecycleGeneration() };
  const fingerprint = await sessionFingerprint(session);
  const proof = {
    userId: signedInUserId(session),
    sessionFingerprint: fingerprint,
    ...generations,
  };
  return isProofCurrent(proof) ? proof : null;
}

/** The proof of a request that goes out whoever the owner is, or null while the owner changes. */
export function createOwnerProof(): RequestProof | null {
  if (ownerFingerprint === AUTH_CHANGING) return null;
  return {
    userId: authUserId,
    sessionFingerprint: ownerFingerprint,
    authGeneration,
    lifecycleGeneration: lifecycleGeneration(),
  };
}

/** Whether anyone has said yet whose requests these are. Until then no session can match. */
export function isOwnerKnown(): boolean {
  return authGeneration > 0;
}

export function isProofCurrent(proof: RequestProof): boolean {
  return (
    proof.authGeneration === authGeneration &&
    proof.lifecycleGeneration === lifecycleGeneration() &&
    proof.userId === authUserId &&
    proof.sessionFingerprint === ownerFingerprint
  );
}
