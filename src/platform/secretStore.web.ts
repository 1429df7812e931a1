/** A browser has no encrypted store; the storage of the page's origin is the most private one. */
export { keyValueStore as secretStore } from './keyValueStore';
