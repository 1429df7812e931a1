import type { AuthChangeEvent, Session } from '@supabase/supabase-js';

import { monotonicNow } from '@/platform/clock';
import { push } from '@/platform/notifications/push';
import {
  allowRefreshNow,
  hasRefreshFailed,
  forgetFailedRefresh,
} from '@/runtime/backend/failedRefresh';
import { readStoredSession, soundSession } from '@/runtime/backend/sessionRead';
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
import { signOut } from './signOut';
import { createStartupRuns, type MeasuredRun } from './startupRuns';

/** Does not leave a refresh that failed to the client's own next try, a minute later. */
async function repeatFailedRefresh(): Promise<void> {
  // The first read may only join a try that is just ending.
  for (let tries = 0; tries < 2 && hasRefreshFailed(); tries += 1) {
    allowRefreshNow(getSupabase().auth);
    await readStoredSession().catch(() => undefined);
  }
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
  let stopListening = () => {};
  /** Set once a start has failed: the next one waits longer for the role. */
  let isPatient = false;

  function takeSession(session: Session | null): void {
    const { session: held } = store.read();
    const isSameUser = session && session.user.id === held?.user.id;
    // Nobody may read what was pushed to somebody else, who may have left as the app was closed.
    if (!session || (held && !isSameUser)) push.clearTray().catch(() => undefined);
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
    takeSession(session);
    // After a retry the role may have arrived before the session.
    if (store.read().roleStatus !== 'ready') findRole(run);
  }

  function handleAuthEvent(event: AuthChangeEvent, reported: Session | null): void {
    const session = soundSession(reported);
    // It comes without a session when the client could not refresh one, too; the read knows better.
    if (event === 'INITIAL_SESSION' && !session) return;
    reading.abort();
    const wasCutOff = hasRefreshFailed();
    if (event === 'TOKEN_REFRESHED' || event === 'SIGNED_OUT') forgetFailedRefresh();

    const { session: held, authStatus } = store.read();
    if (event !== 'SIGNED_OUT' && held && session?.user.id === held.user.id) {
      // Within one second the server signs the same access token again, beside a new refresh token.
      const hasNewToken =
        session.access_token !== held.access_token || session.refresh_token !== held.refresh_token;
      if (hasNewToken) {
        mobileNetworkRuntime.advanceAuthSession(session);
        // What failed for want of a token can be had now.
        if (wasCutOff) scheduleRecovery();
      }
      // A browser reports the session again whenever its tab is shown, which is no news.
      takeSession(hasNewToken || event === 'USER_UPDATED' ? session : held);
      return;
    }

    clearMobileMediaMemoryCache();
    if (event === 'SIGNED_OUT') runs.end('signed_out');
    // The first report of a start belongs to the run that waits for it.
    else if (authStatus === 'ready' || !runs.live()) runs.begin();
    mobileNetworkRuntime.advanceAuthSession(session);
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
    const endRounds = mobileNetworkRuntime.subscribeForeground('auth:refresh', async () => {
      await repeatFailedRefresh();
      if (hasStartFailed(store.read())) retryStart();
    });
    // The deadlines of a start that the user left pass as soon as the app is back.
    const endLifecycle = mobileNetworkRuntime.subscribeLifecycle('auth:startup', (foreground) => {
      if (foreground && runs.live()) retryStart();
    });
    stopListening = () => {
      data.subscription.unsubscribe();
      endRounds();
      endLifecycle();
    };
    // After a retry the role need not wait until the session has been read again.
    if (store.read().session) findRole(run);
  }

  function stop(): void {
    stopListening();
    reading.abort();
    resolving.abort();
    runs.end('auth_effect_cleanup');
  }

  /** Reads the session and loads the role anew, in a start-up run of its own. */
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

    /** Tells that the user has reached a page; without it the start fails at its deadline. */
    completeStartup: runs.complete,

    signOut(): Promise<void> {
      reading.abort();
      runs.end('signed_out');
      return signOut(store);
    },
  };
}
