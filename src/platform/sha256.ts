import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

/**
 * Returns the SHA-256 digest of a text's UTF-8 bytes in lower-case hexadecimal. It is synchronous
 * on purpose: it is always available, and digests cannot finish in a different order.
 */
export function sha256Hex(text: string): string {
  return bytesToHex(sha256(utf8ToBytes(text)));
}
