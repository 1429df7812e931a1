// A lint rule against circular imports. It searches the text of other files for import lines, and
// reads each file only once, because parsing them took most of lint's time.
const fs = require('node:fs');
const path = require('node:path');

const SOURCE = path.join(__dirname, '..', 'src');
const ENDINGS = ['.ts', '.tsx', '.web.ts', '.web.tsx'];
/** Matches imports and re-exports of code. Type-only imports do not exist at run time. */
const LOADS = /^(?:import|export) (?!type\b)[^;'(]*'([^']+)';|\bimport\('([^']+)'\)/gm;

/** The files that an import can load: a module, and its web implementation if it has one. */
function filesOf(request, from) {
  if (!/^(@\/|\.)/.test(request)) return [];
  const base = request.startsWith('@/')
    ? path.join(SOURCE, request.slice(2))
    : path.resolve(path.dirname(from), request);
  return ENDINGS.map((ending) => base + ending).filter((file) => fs.existsSync(file));
}

const known = new Map();
function loadedBy(file) {
  if (!known.has(file)) {
    const requests = [...fs.readFileSync(file, 'utf8').matchAll(LOADS)];
    known.set(
      file,
      requests.flatMap(([, written, lazy]) => filesOf(written ?? lazy, file)),
    );
  }
  return known.get(file);
}

/**
 * The chain of files through which one imports another, including both; `undefined` if there is
 * none.
 */
function importChain(from, to, seen) {
  if (from === to) return [to];
  if (seen.has(from)) return undefined;
  seen.add(from);
  for (const next of loadedBy(from)) {
    const rest = importChain(next, to, seen);
    if (rest) return [from, ...rest];
  }
  return undefined;
}

module.exports = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const seen = new Set();
    const check = (node) => {
      const request = node.source?.value;
      if (typeof request !== 'string' || (node.importKind ?? node.exportKind) === 'type') return;
      for (const file of filesOf(request, context.filename)) {
        const names = importChain(file, context.filename, seen)?.map((step) => path.basename(step));
        if (names) context.report({ node, message: `Circular import: ${names.join(' → ')}` });
      }
    };
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportAllDeclaration: check,
      ExportNamedDeclaration: check,
    };
  },
};
