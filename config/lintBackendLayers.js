// The layers of the local backend, as a lint rule: each imports only those before it, types too.
const path = require('node:path');

const BACKEND = path.join(__dirname, '..', 'local-backend');
const LAYERS = [
  ['core'],
  ['data', 'drawings'],
  ['hosted', 'site'],
  ['family'],
  ['rules'],
  ['calls', 'samples'],
  ['control'],
];

/** What puts the layers together stands above them all. */
function heightOf(file) {
  const [top] = path.relative(BACKEND, file).split(path.sep);
  if (top === '..') return -1;
  const height = LAYERS.findIndex((names) => names.includes(top.replace(/\.ts$/, '')));
  return height < 0 || file.endsWith('.test.ts') ? LAYERS.length : height;
}

module.exports = {
  meta: { type: 'problem', schema: [] },
  create: (context) => ({
    ImportDeclaration(node) {
      if (!node.source.value.startsWith('.')) return;
      const target = path.resolve(path.dirname(context.filename), node.source.value);
      if (heightOf(target) <= heightOf(context.filename)) return;
      const order = LAYERS.map((names) => names.join(', ')).join(' < ');
      context.report({ node, message: `Imports point down only: ${order}.` });
    },
  }),
};
