/** A random version-4 UUID in lower case. */
export { randomUUID as randomUuid } from 'expo-crypto';
