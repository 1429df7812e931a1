// Jest's own runner, in a worker that ends at once when it has nothing left to do. Freeing its memory
// first can take longer than Jest waits for a worker, and Jest then reports a leak. A worker that a
// test keeps busy does not get here and is still reported.
process.once('beforeExit', () => {
  if (!process.connected) return;
  // While a worker is connected, Jest may still write to it, and complains if it is gone.
  process.once('disconnect', () => setImmediate(() => process.exit()));
  process.disconnect();
});

module.exports = require('jest-circus/runner');
