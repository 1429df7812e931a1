import { createHmac, timingSafeEqual } from 'node:crypto';

import { fieldsOf, parseJson } from '../../src/domain/fields';

type Claims = Record<string, unknown>;

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');
const HEADER = encode({ alg: 'HS256', typ: 'JWT' });

/** Signs and verifies tokens. Tokens that were signed with another key are not valid. */
export class Signer {
  constructor(private readonly key: string) {}

  sign(claims: Claims): string {
    const content = `${HEADER}.${encode(claims)}`;
    return `${content}.${this.signature(content).toString('base64url')}`;
  }

  /**
   * The claims of a token with a valid signature. Whether it has expired is for the caller to
   * check.
   */
  read(token: string): Claims | undefined {
    const [header, payload = '', signature = ''] = token.split('.');
    const expected = this.signature(`${header}.${payload}`);
    const actual = Buffer.from(signature, 'base64url');
    if (actual.length !== expected.length || !timingSafeEqual(actual, expected)) return undefined;
    return fieldsOf(parseJson(Buffer.from(payload, 'base64url').toString()));
  }

  private signature(content: string): Buffer {
    return createHmac('sha256', this.key).update(content).digest();
  }
}
