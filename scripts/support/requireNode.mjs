// Import this first, so that people with an old Node.js see a clear message and not a stack trace.
const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`Tarnova needs Node.js 20.19 or newer; this is ${process.versions.node}.`);
  process.exit(1);
}
