import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const ROOT = fileURLToPath(new URL('../..', import.meta.url));

const isWindows = process.platform === 'win32';

/** Runs a program in the project's folder. Returns whether it succeeded, and its output. */
export function run(program, args, env = {}) {
  return new Promise((resolve) => {
    const child = spawn(program, args, {
      cwd: ROOT,
      env: { ...process.env, ...env },
      shell: isWindows,
      stdio: ['ignore', 'pipe', 'pipe'],
    });
    let output = '';
    const collect = (text) => (output += text);
    child.stdout.setEncoding('utf8').on('data', collect);
    child.stderr.setEncoding('utf8').on('data', collect);
    child.on('error', (error) => resolve({ ok: false, output: error.message }));
    child.on('close', (code) => resolve({ ok: code === 0, output }));
  });
}

/** Runs a program from one of the project's packages. */
export function runTool(name, args, env) {
  return run(join(ROOT, 'node_modules', '.bin', name), args, env);
}

/** Prints a message and exits. */
export function giveUp(message) {
  console.error(message);
  process.exit(1);
}
