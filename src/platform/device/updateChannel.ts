import { channel } from 'expo-updates';

/** The channel from which the installed build takes its updates; development builds have none. */
export function updateChannel(): string | undefined {
  return channel || undefined;
}
