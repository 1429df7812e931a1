// A lint rule for the layers of the local backend: each may import only itself and those before it,
// including types.
const path = require('node:path');

const BACKEND = path.join(__dirname, '..', 'local-backend');
const LAYERS = [
  ['core'],
  ['data', 'drawings'],
  ['hosted', 'site'],
  ['backendContext'],
  ['rules'],
  ['calls', 'samples'],
  ['control'],
];

/** The position of a file's layer. Files outside all layers may import any of them. */
function levelOf(file) {
  const [top] = path.relative(BACKEND, file).split(path.sep);
  if (top === '..') return -1;
  const level = LAYERS.findIndex((names) => names.includes(top.replace(/\.ts$/, '')));
  return level < 0 || file.endsWith('.test.ts') ? LAYERS.length : level;
}

module.exports = {
  meta: { type: 'problem', schema: [] },
  create: (context) => ({
    ImportDeclaration(node) {
      if (!node.source.value.startsWith('.')) return;
      const target = path.resolve(path.dirname(context.filename), node.source.value);
      if (levelOf(target) <= levelOf(context.filename)) return;
      const order = LAYERS.map((names) => names.join(', ')).join(' < ');
      context.report({ node, message: `Imports point down only: ${order}.` });
    },
  }),
};
