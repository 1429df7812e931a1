// A lint rule against modules that load each other. It reads the import lines of other files as
// text, once for each run: parsing them all for each file took most of lint's time.
const fs = require('node:fs');
const path = require('node:path');

const SOURCE = path.join(__dirname, '..', 'src');
const ENDINGS = ['.ts', '.tsx', '.web.ts', '.web.tsx'];
/** An import or re-export that runs a module; those of types alone are gone when the app runs. */
const LOADS = /^(?:import|export) (?!type\b)[^;'(]*'([^']+)';|\bimport\('([^']+)'\)/gm;

/** The project's files that a request stands for: a module and its browser twin. */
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

/** The files by which one leads to another, both included; nothing when it does not. */
function road(from, to, seen) {
  if (from === to) return [to];
  if (seen.has(from)) return undefined;
  seen.add(from);
  for (const next of loadedBy(from)) {
    const rest = road(next, to, seen);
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
        const names = road(file, context.filename, seen)?.map((step) => path.basename(step));
        if (names) context.report({ node, message: `An import circle: ${names.join(' → ')}` });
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
