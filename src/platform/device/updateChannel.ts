// Imported by its own path, because the package's index would run all its hooks and listeners at
// every start.
import { channel } from 'expo-updates/build/Updates';

/** The channel from which the installed build gets its updates; development builds have none. */
export function updateChannel(): string | undefined {
  return channel || undefined;
}
