import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

export type Reachability = Pick<NetInfoState, 'isConnected' | 'isInternetReachable'>;

/**
 * Where the system cannot tell by itself whether a connection leads anywhere, it is tried out
 * against this web origin; any answer will do. Without this, phones ask a server that some
 * countries block. It ends earlier subscriptions, so call it before the first one.
 */
export function configureReachability(origin: string): void {
  NetInfo.configure({
    reachabilityUrl: new URL('/', origin).href,
    reachabilityTest: () => Promise.resolve(true),
  });
}

/** Tells the listener of the present state soon, and of every change. */
export function subscribeReachability(listener: (state: Reachability) => void): () => void {
  return NetInfo.addEventListener(listener);
}
