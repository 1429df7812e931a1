import type { AuthChangeEvent, Session } from '@supabase/supabase-js';

import { monotonicNow } from '@/platform/clock';
import { getSupabase, isSupabaseConfigured, renewSupabase } from '@/runtime/backend/supabaseClient';
import { clearMobileMediaMemoryCache } from '@/runtime/media/mediaCache';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { captureMobileError } from '@/runtime/telemetry/errorTelemetry';

import {
  cleanupExpiredAccountDataExports,
  reconcileAccountDataExportsForSession,
} from '../accountDataExport';
import { clearStartupRolePreview } from '../startup/rolePreview';
import {
  deadlinePassed,
  retryStarted,
  sessionRenewed,
  sessionUnreadable,
  userChanged,
} from './authState';
import { createAuthStore } from './authStore';
import { resolveRole } from './roleResolution';
import { signOut } from './signOut';
import { createStartupRuns, type MeasuredRun } from './startupRuns';

/** Fails when the client cannot tell, as with an expired token that it cannot refresh offline. */
async function readStoredSession(): Promise<Session | null> {
  const { data, error } = await getSupabase().auth.getSession();
  if (error) throw error;
  return data.session;
}

/**
 * Follows who is signed in, and finds out the role of each new user. What the client reports
 * overtakes a read of its stored session that is still under way.
 */
export function createAuthController() {
  const store = createAuthStore(isSupabaseConfigured);
  const runs = createStartupRuns(() => {
    const { session } = store.read();
    store.apply(deadlinePassed);
    void captureMobileError(session ? 'STARTUP_ROLE_TIMEOUT' : 'STARTUP_AUTH_UNAVAILABLE');
  });
  let reading = new AbortController();
  let resolving = new AbortController();
  let hasReadFailed = false;
  let stopListening = () => {};

  function takeSession(session: Session | null): void {
    const isSameUser = session && session.user.id === store.read().session?.user.id;
    store.apply(isSameUser ? sessionRenewed(session) : userChanged(session));
    if (!session) void clearStartupRolePreview();
    void reconcileAccountDataExportsForSession(session);
  }

  function findRole(run: MeasuredRun): void {
    resolving.abort();
    resolving = new AbortController();
    void resolveRole(store, run, resolving.signal);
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
      hasReadFailed = true;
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
    await mobileNetworkRuntime.advanceAuthSession(session);
    if (isOvertaken()) return;
    void run.measure({ stage: 'session', outcome: 'success', startedAt });
    takeSession(session);
    // After a retry the role may have arrived before the session.
    if (store.read().roleStatus !== 'ready') findRole(run);
  }

  function handleAuthEvent(event: AuthChangeEvent, session: Session | null): void {
    // It comes without a session when the client could not refresh one, too; the read knows better.
    if (event === 'INITIAL_SESSION' && !session) return;
    reading.abort();

    const { session: held, authStatus } = store.read();
    if (event !== 'SIGNED_OUT' && held && session?.user.id === held.user.id) {
      const hasNewToken = session.access_token !== held.access_token;
      if (hasNewToken) void mobileNetworkRuntime.advanceAuthSession(session);
      // A browser reports the session again whenever its tab is shown, which is no news.
      takeSession(hasNewToken || event === 'USER_UPDATED' ? session : held);
      return;
    }

    clearMobileMediaMemoryCache();
    if (event === 'SIGNED_OUT') runs.end('signed_out');
    // The first report of a start belongs to the run that waits for it.
    else if (authStatus === 'ready' || !runs.live()) runs.begin();
    void mobileNetworkRuntime.advanceAuthSession(session);
    takeSession(session);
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
    stopListening = () => data.subscription.unsubscribe();
    // After a retry the role need not wait until the session has been read again.
    if (store.read().session) findRole(run);
  }

  function stop(): void {
    stopListening();
    reading.abort();
    resolving.abort();
    runs.end('auth_effect_cleanup');
  }

  return {
    store,
    start,
    stop,

    /** Reads the session and loads the role anew, in a start-up run of its own. */
    retryRole(): void {
      stop();
      // A client that failed to refresh its token answers from memory for a minute.
      if (hasReadFailed) renewSupabase();
      hasReadFailed = false;
      store.apply(retryStarted);
      start();
    },

    /** Tells that the user has reached a page; without it the start fails at its deadline. */
    completeStartup: runs.complete,

    signOut(): Promise<void> {
      reading.abort();
      runs.end('signed_out');
      return signOut(store);
    },
  };
}
