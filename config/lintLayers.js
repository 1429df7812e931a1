// A lint rule for the layers of src/. Each layer imports only lower ones, and each feature only those
// before it. Of another feature, it imports only the modules that are directly in its folder, and
// not its screens or their parts.
const path = require('node:path');

const SOURCE = path.join(__dirname, '..', 'src');

const LOWER = ['platform', 'domain', 'runtime', 'i18n', 'accountApi', 'ui', 'navigation'];
const MAY_IMPORT = {
  platform: [],
  domain: [],
  runtime: ['platform', 'domain'],
  i18n: ['platform', 'domain', 'runtime'],
  accountApi: ['platform', 'domain', 'runtime', 'i18n'],
  ui: ['platform', 'domain', 'runtime', 'i18n'],
  navigation: ['platform', 'domain', 'runtime', 'i18n', 'ui'],
};

const FEATURES = [
  'session',
  'messaging',
  'notifications',
  'discovery',
  'booking',
  'orders',
  'account',
  'coach',
];

/** What `callApi` is made of. */
const REQUEST_MODULE = /runtime[\\/]network[\\/](webApiClient|mobileFetch)$/;

/** The layer and the feature of a file, and whether it is in a subfolder of the feature. */
function place(file) {
  const relative = path.relative(SOURCE, file);
  if (relative.startsWith('..')) return undefined;
  const parts = relative.split(path.sep);
  const [top] = parts;
  const isCoachFeature = top === 'coach' && parts.length > 2;
  const unit = isCoachFeature ? parts.slice(0, 2).join('/') : top;
  return {
    top,
    unit,
    inside: parts.length - (isCoachFeature ? 2 : 1) > 1,
    isScreen: /Screen$/.test(parts.at(-1).replace(/(\.web)?\.tsx?$/, '')),
    isTest: top === 'testing' || /\.test\.tsx?$/.test(relative),
  };
}

function violation(from, to) {
  if (from.unit === to.unit) return undefined;
  if (to.top === 'testing') return from.isTest ? undefined : 'Only tests import the test helpers.';
  if (from.top === 'app' || from.isTest) return undefined;
  if (to.top === 'app') return 'Nothing below src/app imports it.';
  if (MAY_IMPORT[from.top]) {
    return MAY_IMPORT[from.top].includes(to.top)
      ? undefined
      : `src/${from.top} does not import src/${to.top}: imports point down only.`;
  }
  if (LOWER.includes(to.top)) return undefined;
  if (FEATURES.indexOf(to.top) > FEATURES.indexOf(from.top)) {
    return `src/${from.top} does not import src/${to.top}: let src/app connect the two.`;
  }
  if (to.isScreen) return "Only src/app imports a feature's screens.";
  if (to.inside) return "Import another feature's own modules, not the parts of its screens.";
  return undefined;
}

module.exports = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const from = place(context.filename);
    if (!from) return {};
    const check = (node) => {
      const request = node.source?.value;
      if (typeof request !== 'string' || !/^(@\/|\.)/.test(request)) return;
      const target = request.startsWith('@/')
        ? path.join(SOURCE, request.slice(2))
        : path.resolve(path.dirname(context.filename), request);
      const to = place(target);
      if (!to) {
        if (!from.isTest) context.report({ node, message: 'The app imports nothing beside src/.' });
        return;
      }
      if (from.top !== to.top && !request.startsWith('@/')) {
        context.report({ node, message: 'Write imports from another folder of src/ with "@/".' });
      }
      const isBeside = path.dirname(context.filename) === path.dirname(target);
      if (REQUEST_MODULE.test(target) && !isBeside && !from.isTest) {
        context.report({ node, message: 'Send requests with `callApi`.' });
      }
      const message = violation(from, to);
      if (message) context.report({ node, message });
    };
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportAllDeclaration: check,
      ExportNamedDeclaration(node) {
        check(node);
        if (node.source && /^index\.tsx?$/.test(path.basename(context.filename))) {
          context.report({ node, message: 'An index file would pull a whole folder into a load.' });
        }
      },
    };
  },
};
