import { spawn } from 'node:child_process';

const OPENERS: Partial<Record<NodeJS.Platform, string>> = {
  darwin: 'open',
  linux: 'xdg-open',
  win32: 'explorer',
};

/** Opens an address in the default browser, if this machine has a screen. */
export function openBrowser(address: string): void {
  const isLinux = process.platform === 'linux';
  const hasScreen = !isLinux || process.env.DISPLAY || process.env.WAYLAND_DISPLAY;
  const opener = OPENERS[process.platform];
  if (process.env.CI || !hasScreen || !opener) return;
  // If there is no browser, people can still open the printed address themselves.
  spawn(opener, [address], { stdio: 'ignore' }).on('error', () => {});
}
