import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

// A low cost is enough, because these accounts exist only in memory on a developer's machine.
const digest = (password: string, salt: string) => scryptSync(password, salt, 32, { N: 1024 });

export function hashPassword(password: string): string {
  const salt = randomBytes(8).toString('hex');
  return `${salt}:${digest(password, salt).toString('hex')}`;
}

export function isPassword(password: string, hash: string): boolean {
  const [salt = '', expected = ''] = hash.split(':');
  return timingSafeEqual(digest(password, salt), Buffer.from(expected, 'hex'));
}
