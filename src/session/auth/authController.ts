import type { AuthChangeEvent, Session } from '@supabase/supabase-js';

import { monotonicNow } from '@/platform/clock';
import { push } from '@/platform/notifications/push';
import {
  allowRefreshNow,
  hasRefreshFailed,
  forgetFailedRefresh,
} from '@/runtime/backend/failedRefresh';
import { readStoredSession, validSession } from '@/runtime/backend/sessionRead';
import { getSupabase, isSupabaseConfigured } from '@/runtime/backend/supabaseClient';
import { clearMobileMediaMemoryCache } from '@/runtime/media/mediaCache';
import { scheduleRecovery } from '@/runtime/network/foreground/recoveryRounds';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { captureMobileError } from '@/runtime/telemetry/errorTelemetry';

import {
  cleanupExpiredAccountDataExports,
  reconcileAccountDataExportsForSession,
} from '../accountDataExport';
import { clearStartupRolePreview } from '../startup/rolePreview';
import {
  deadlinePassed,
  hasStartFailed,
  retryStarted,
  sessionRenewed,
  sessionUnreadable,
  userChanged,
} from './authState';
import { createAuthStore } from './authStore';
import { resolveRole } from './roleResolution';
import { type BeforeSignOut, signOut } from './signOut';
import { createStartupRuns, type MeasuredRun } from './startupRuns';

/** Retries a failed token refresh now; the client itself would wait a minute. */
async function repeatFailedRefresh(): Promise<void> {
  // The first read may only join a refresh attempt that is about to fail, so a second is needed.
  for (let tries = 0; tries < 2 && hasRefreshFailed(); tries += 1) {
    allowRefreshNow(getSupabase().auth);
    await readStoredSession().catch(() => undefined);
  }
}

/**
 * Tracks who is signed in and loads the role of each new user. Events from the auth client take
 * precedence over a read of the stored session that is still in progress.
 */
export function createAuthController(beforeSignOut?: BeforeSignOut) {
  const store = createAuthStore(isSupabaseConfigured);
  const runs = createStartupRuns(() => {
    const { session } = store.read();
    store.apply(deadlinePassed);
    void captureMobileError(session ? 'STARTUP_ROLE_TIMEOUT' : 'STARTUP_AUTH_UNAVAILABLE');
  });
  let reading = new AbortController();
  let resolving = new AbortController();
  let stopListening = () => {};
  /** Set after a failed start, so that the next one waits longer for the role. */
  let isPatient = false;

  function applySession(session: Session | null): void {
    const { session: current } = store.read();
    const isSameUser = session && session.user.id === current?.user.id;
    // The notifications of the previous user must not stay readable.
    if (current && !isSameUser) push.clearTray().catch(() => undefined);
    store.apply(isSameUser ? sessionRenewed(session) : userChanged(session));
    if (!session) void clearStartupRolePreview();
    void reconcileAccountDataExportsForSession(session);
  }

  function findRole(run: MeasuredRun): void {
    resolving.abort();
    resolving = new AbortController();
    void resolveRole(store, run, resolving.signal, isPatient);
  }

  async function readSession(run: MeasuredRun): Promise<void> {
    reading = new AbortController();
    const { signal } = reading;
    const isOvertaken = () => signal.aborted || run.signal.aborted;
    const startedAt = monotonicNow();
    let session: Session | null;
    try {
      session = await readStoredSession();
    } catch {
      if (isOvertaken()) return;
      store.apply(sessionUnreadable);
      const errorCode = 'AUTH_UNAVAILABLE';
      void run.measure({ stage: 'session', outcome: 'error', errorCode, startedAt });
      void captureMobileError('STARTUP_AUTH_UNAVAILABLE');
      return;
    }
    if (isOvertaken()) {
      void run.measure({ stage: 'session', outcome: 'stale', startedAt });
      return;
    }
    mobileNetworkRuntime.advanceAuthSession(session);
    void run.measure({ stage: 'session', outcome: 'success', startedAt });
    applySession(session);
    // After a retry, the role may have loaded before the session.
    if (store.read().roleStatus !== 'ready') findRole(run);
  }

  function handleAuthEvent(event: AuthChangeEvent, reported: Session | null): void {
    const session = validSession(reported);
    // The client also sends this event without a session when it could not refresh an existing one.
    // The read of the stored session tells the two apart.
    if (event === 'INITIAL_SESSION' && !session) return;
    reading.abort();
    const wasCutOff = hasRefreshFailed();
    if (event === 'TOKEN_REFRESHED' || event === 'SIGNED_OUT') forgetFailedRefresh();

    const { session: current, authStatus } = store.read();
    if (event !== 'SIGNED_OUT' && current && session?.user.id === current.user.id) {
      // Within one second, the server issues the same access token again, with a new refresh token.
      const hasNewToken =
        session.access_token !== current.access_token ||
        session.refresh_token !== current.refresh_token;
      if (hasNewToken) {
        mobileNetworkRuntime.advanceAuthSession(session);
        // Requests that failed because the token had expired can be retried now.
        if (wasCutOff) scheduleRecovery();
      }
      // Browsers report the session again whenever their tab is shown. Nothing has changed then.
      applySession(hasNewToken || event === 'USER_UPDATED' ? session : current);
      return;
    }

    clearMobileMediaMemoryCache();
    // The server can end a session before the app has read it.
    if (event === 'SIGNED_OUT' && !current) push.clearTray().catch(() => undefined);
    if (event === 'SIGNED_OUT') runs.end('signed_out');
    // The first event of a start belongs to the run that is already waiting for it.
    else if (authStatus === 'ready' || !runs.live()) runs.begin();
    mobileNetworkRuntime.advanceAuthSession(session);
    applySession(session);
    const run = runs.live();
    if (!run) return;
    void run.measure({ stage: 'session', outcome: 'success', startedAt: run.startedAt });
    findRole(run);
  }

  function start(): void {
    void cleanupExpiredAccountDataExports();
    if (!isSupabaseConfigured) {
      void reconcileAccountDataExportsForSession(null);
      return;
    }
    const run = runs.begin();
    void readSession(run);
    const { data } = getSupabase().auth.onAuthStateChange(handleAuthEvent);
    const unsubscribeForeground = mobileNetworkRuntime.subscribeForeground(
      'auth:refresh',
      async () => {
        await repeatFailedRefresh();
        if (hasStartFailed(store.read())) retryStart();
      },
    );
    // Deadlines keep running in the background, so a start that was interrupted begins again.
    const endLifecycle = mobileNetworkRuntime.subscribeLifecycle('auth:startup', (foreground) => {
      if (foreground && runs.live()) retryStart();
    });
    stopListening = () => {
      data.subscription.unsubscribe();
      unsubscribeForeground();
      endLifecycle();
    };
    // After a retry, the role can load without waiting for the session to be read again.
    if (store.read().session) findRole(run);
  }

  function stop(): void {
    stopListening();
    reading.abort();
    resolving.abort();
    runs.end('auth_effect_cleanup');
  }

  /** Reads the session and loads the role again, in a new start-up run. */
  function retryStart(): void {
    stop();
    isPatient = true;
    if (isSupabaseConfigured) allowRefreshNow(getSupabase().auth);
    store.apply(retryStarted);
    start();
  }

  return {
    store,
    start,
    stop,
    retryRole: retryStart,

    /** Call this when the first page is shown; otherwise the start fails at its deadline. */
    completeStartup: runs.complete,

    signOut(): Promise<void> {
      reading.abort();
      runs.end('signed_out');
      return signOut(store, beforeSignOut);
    },
  };
}
