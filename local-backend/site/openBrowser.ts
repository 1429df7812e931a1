import { spawn } from 'node:child_process';

const OPENERS: Partial<Record<NodeJS.Platform, string>> = {
  darwin: 'open',
  linux: 'xdg-open',
  win32: 'explorer',
};

/** Shows an address in the person's browser, where there is a screen and a browser. */
export function openBrowser(address: string): void {
  const isLinux = process.platform === 'linux';
  const hasScreen = !isLinux || process.env.DISPLAY || process.env.WAYLAND_DISPLAY;
  const opener = OPENERS[process.platform];
  if (process.env.CI || !hasScreen || !opener) return;
  // The address is printed too: without a browser nothing is lost.
  spawn(opener, [address], { stdio: 'ignore' }).on('error', () => {});
}
