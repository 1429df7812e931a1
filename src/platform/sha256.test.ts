import { sha256Hex } from './sha256';

test('hashes the UTF-8 bytes of a text', () => {
  expect(sha256Hex('abc')).toBe('ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad');
  expect(sha256Hex('雪')).toBe('53058fe2e03c00d93c4ba9361889dd7569d7d7b9674ed172266ee66265208cc6');
});
