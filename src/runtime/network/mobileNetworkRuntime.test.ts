import { freshNetwork, testSession } from '@/testing/freshNetwork';

let network: ReturnType<typeof freshNetwork>;
let runtime: typeof network.mobileNetworkRuntime;
let log: string[];

const never = () => new Promise<void>(() => undefined);
const pause = (milliseconds: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds));
const settle = () => jest.advanceTimersByTimeAsync(0);

/** Registers a refresher that logs when it starts and then does the given work. */
function refresher(key: string, work: (signal: AbortSignal) => unknown = () => undefined) {
  return runtime.subscribeForeground(key, (signal) => {
    log.push(`${key}@${Date.now()}`);
    return work(signal);
  });
}

function returnToForeground() {
  runtime.setForeground(false);
  runtime.setForeground(true);
}

beforeEach(() => {
  jest.useFakeTimers({ now: 0 });
  network = freshNetwork();
  runtime = network.mobileNetworkRuntime;
  log = [];
});

describe('foreground changes', () => {
  it('notifies every lifecycle listener before the first refresher runs, even if one fails', async () => {
    refresher('screen');
    runtime.subscribeLifecycle('throws', () => {
      throw new Error('broken');
    });
    runtime.subscribeLifecycle('rejects', () => Promise.reject(new Error('broken')));
    const removeFirst = runtime.subscribeLifecycle('last', () => log.push('replaced'));
    runtime.subscribeLifecycle('last', (foreground) => log.push(`foreground ${foreground}`));
    removeFirst();

    runtime.setForeground(true);
    await settle();
    expect(log).toEqual([]);

    returnToForeground();
    await settle();
    expect(log).toEqual(['foreground false', 'foreground true', 'screen@0']);
  });

  it('stops the current round in the background and starts a new one on return', async () => {
    const reasons: unknown[] = [];
    refresher('slow', (signal) => {
      signal.addEventListener('abort', () => reasons.push(signal.reason));
      return pause(1_000);
    });
    refresher('waits', () => pause(1_000));
    refresher('next');
    returnToForeground();
    await jest.advanceTimersByTimeAsync(500);
    runtime.setForeground(false);
    await jest.advanceTimersByTimeAsync(5_000);
    expect(reasons).toEqual(['background']);
    expect(log).toEqual(['slow@0', 'waits@0']);

    runtime.setForeground(true);
    await jest.advanceTimersByTimeAsync(1_000);
    expect(log.slice(2)).toEqual(['slow@5500', 'waits@5500', 'next@6500']);
  });
});

describe('recovery rounds', () => {
  it('runs two refreshers at a time and waits at most two seconds for each', async () => {
    const reasons: unknown[] = [];
    for (const key of ['a', 'b', 'c', 'd', 'e']) {
      refresher(key, (signal) => {
        signal.addEventListener('abort', () => reasons.push(signal.reason));
        return key === 'b' ? Promise.reject(new Error('broken')) : never();
      });
    }
    returnToForeground();
    await jest.advanceTimersByTimeAsync(10_000);
    expect(log).toEqual(['a@0', 'b@0', 'c@0', 'd@2000', 'e@2000']);
    expect(reasons).toEqual(Array(4).fill('foreground_listener_timeout'));
  });

  it('adds one full round for each request during a round', async () => {
    refresher('screen', () => pause(100));
    returnToForeground();
    await settle();
    for (let period = 0; period < 3; period += 1) {
      runtime.setOnline(false);
      runtime.setOnline(true);
    }
    await jest.advanceTimersByTimeAsync(10_000);
    expect(log).toEqual(['screen@0', 'screen@100', 'screen@200', 'screen@300']);
  });

  it('runs a late refresher after the round, alone or with the next full one', async () => {
    refresher('early', () => pause(100));
    returnToForeground();
    refresher('in time');
    await settle();
    refresher('late');
    await jest.advanceTimersByTimeAsync(1_000);
    expect(log).toEqual(['early@0', 'in time@0', 'late@100']);

    log = [];
    returnToForeground();
    await settle();
    refresher('later');
    runtime.setOnline(false);
    runtime.setOnline(true);
    await jest.advanceTimersByTimeAsync(1_000);
    expect(log.filter((entry) => entry.startsWith('later'))).toEqual(['later@1100']);
  });

  it('never runs a key twice at once, and re-runs only the latest registration', async () => {
    refresher('screen', () => pause(7_000));
    refresher('gone', () => pause(7_000));
    returnToForeground();
    await jest.advanceTimersByTimeAsync(3_000);
    const remove = refresher('gone');
    refresher('screen');
    returnToForeground();
    await jest.advanceTimersByTimeAsync(100);
    remove();
    expect(log).toEqual(['screen@0', 'gone@0']);
    await jest.advanceTimersByTimeAsync(10_000);
    expect(log).toEqual(['screen@0', 'gone@0', 'screen@7000']);
  });

  it.each([
    { reports: [null, true], rounds: 0 },
    { reports: [false, null, true, true], rounds: 1 },
    { reports: [true, false, true, false, true], rounds: 2 },
  ])('starts $rounds after the connectivity reports $reports', async ({ reports, rounds }) => {
    refresher('screen');
    for (const online of reports) {
      runtime.setOnline(online);
      await settle();
    }
    expect(log).toHaveLength(rounds);
  });

  it('starts one round for several reports of server failures, then ignores them for a while', async () => {
    refresher('screen');
    const reportAt = async (time: number) => {
      await jest.advanceTimersByTimeAsync(time - Date.now());
      runtime.reportTransientServerFailure();
    };
    for (const time of [0, 1_000, 32_000, 33_000]) await reportAt(time);
    await jest.advanceTimersByTimeAsync(2_500);
    expect(log).toEqual(['screen@2500', 'screen@35500']);

    await reportAt(70_000);
    runtime.setForeground(false);
    runtime.reportTransientServerFailure();
    await jest.advanceTimersByTimeAsync(10_000);
    expect(log).toHaveLength(2);
  });
});

describe('ownership', () => {
  const ann = testSession('ann');

  it.each([
    { name: 'the same session', other: ann, same: true },
    { name: 'a renewed token', other: testSession('ann', 'newer'), same: true },
    { name: 'another user', other: testSession('bob', ann.access_token), same: false },
    { name: 'no session', other: null, same: false },
    { name: 'a session without a token', other: testSession('ann', ''), same: false },
  ])('creates a proof for $name: $same', ({ other, same }) => {
    runtime.advanceAuthSession(ann);
    expect(network.createRequestProof(other) !== null).toBe(same);
  });

  it('treats a session without a token as no session', () => {
    runtime.advanceAuthSession(testSession('ann', ''));
    expect(network.createRequestProof(null)).toMatchObject({ userId: null });
  });

  it('invalidates a proof when the user or the foreground changes, not when the token is renewed', () => {
    runtime.advanceAuthSession(ann);
    const signInAgain = () => {
      runtime.advanceAuthSession(null);
      runtime.advanceAuthSession(ann);
    };
    const renewToken = () => runtime.advanceAuthSession(testSession('ann', 'newer'));
    for (const change of [signInAgain, returnToForeground, renewToken]) {
      const proof = network.createRequestProof(ann);
      expect(proof && network.isProofCurrent(proof)).toBe(true);
      change();
      expect(proof && network.isProofCurrent(proof)).toBe(change === renewToken);
    }
  });
});

it('notifies health subscribers of the current state at once and then of each change', () => {
  const reported: unknown[] = [];
  runtime.subscribeHealth(() => {
    throw new Error('broken');
  });
  const unsubscribe = runtime.subscribeHealth(({ online }) => reported.push(online));
  for (const online of [true, null, true, false]) runtime.setOnline(online);
  unsubscribe();
  runtime.setOnline(true);
  expect(reported).toEqual([null, true, false]);
  expect(runtime.snapshot()).toEqual({ foreground: true, online: true });
});
