/** A browser has no encrypted store: its origin's own storage is as private as it gets. */
export { keyValueStore as secretStore } from './keyValueStore';
