// Jest's own runner, in a process that ends at once when it has nothing left to do. Freeing its
// memory first can take longer than Jest waits for a worker, and Jest then reports a leak. A worker
// that a test keeps busy does not get here and is still reported.
process.once('beforeExit', () => process.exit());

module.exports = require('jest-circus/runner');
