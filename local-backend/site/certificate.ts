/*
 * Writes a self-signed X.509 certificate by hand, as nested DER elements of tag, length and
 * content. Inner elements are built first, since each length depends on finished content; the
 * signature then covers the encoded content.
 */
import { generateKeyPairSync, randomBytes, sign } from 'node:crypto';

// Only the parts of the X.509 format that the test browsers need; they accept any certificate.
const SEQUENCE = 0x30;
const SET = 0x31;
const INTEGER = 0x02;
const BIT_STRING = 0x03;
const OBJECT_ID = 0x06;
const TEXT = 0x0c;
const TIME = 0x17;

function element(tag: number, ...parts: Uint8Array[]): Buffer {
  const content = Buffer.concat(parts);
  const size = content.length;
  // Lengths below 128 take one byte. Larger ones start with a byte that tells how many follow: 200
  // becomes 0x81, 200 and 300 becomes 0x82, 1, 44. Two bytes reach up to 65535.
  const length = size < 128 ? [size] : size < 256 ? [0x81, size] : [0x82, size >> 8, size & 255];
  return Buffer.concat([Buffer.from([tag, ...length]), content]);
}

/**
 * Keeps the digits from the two-digit year to the seconds, in UTC.
 */
const time = (date: Date) =>
  element(TIME, Buffer.from(`${date.toISOString().replace(/\D/g, '').slice(2, 14)}Z`));

/** A certificate for one host name, valid for one day and signed with its own new key. */
export function selfSignedCertificate(host: string): { key: string; cert: string } {
  const { privateKey, publicKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
  const signedWith = element(SEQUENCE, element(OBJECT_ID, Buffer.from('2a8648ce3d040302', 'hex')));
  const commonName = element(OBJECT_ID, Buffer.from('550403', 'hex'));
  const name = element(
    SEQUENCE,
    element(SET, element(SEQUENCE, commonName, element(TEXT, Buffer.from(host)))),
  );
  const now = Date.now();
  // The leading 1 keeps the random serial number positive. The name appears twice, as issuer and
  // as subject.
  const content = element(
    SEQUENCE,
    element(INTEGER, Buffer.from([1]), randomBytes(8)),
    signedWith,
    name,
    element(SEQUENCE, time(new Date(now - 3_600_000)), time(new Date(now + 86_400_000))),
    name,
    publicKey.export({ type: 'spki', format: 'der' }),
  );
  // The 0 says that no bits of the last byte are unused.
  const signature = element(BIT_STRING, Buffer.from([0]), sign('sha256', content, privateKey));
  const body = element(SEQUENCE, content, signedWith, signature).toString('base64');
  return {
    key: privateKey.export({ type: 'pkcs8', format: 'pem' }).toString(),
    cert: `-----BEGIN CERTIFICATE-----\n${body}\n-----END CERTIFICATE-----\n`,
  };
}
