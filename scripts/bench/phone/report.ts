/*
 * Turns measured costs into console output. The table reduces the runs of a step, matched by name,
 * to medians, while the details break a single cost down by file, package or component. Both pick
 * the samples between a cost's start and end, so samples and costs must use the same clock. Module
 * ids, lines and offsets become paths through Sources, which must have read the bundle that was
 * measured.
 */
import { median } from '../median';
import type { Cost } from './MeteredPhone';
import { BARE_START, GUEST_START } from './rounds';
import type { Sample } from './scriptTime';
import type { Sources } from './Sources';

const PUSH_AND_PAYMENT = /^(expo-notifications|@stripe)\//;
const HEADINGS = [
  'calls',
  '× bare',
  'JS ms',
  'modules',
  'views',
  'left',
  'renders',
  'blocking',
  'requests',
];

/**
 * The end is exclusive, so a sample on the border of two adjoining steps counts once.
 */
const samplesOf = ({ from, to }: Cost, samples: Sample[]) =>
  samples.filter(({ at }) => at >= from && at < to);

const countCalls = ({ calls }: Cost) => calls.reduce((sum, called) => sum + called.calls, 0);

function printRow(name: string, cells: (string | number)[]): void {
  console.log(name.padEnd(26) + cells.map((cell) => String(cell).padStart(9)).join(''));
}

/** Prints one line for each step, with the medians of its runs. */
export function printCosts(costs: Cost[], samples: Sample[], sources: Sources): void {
  const timeOf = (cost: Cost) => samplesOf(cost, samples).reduce((sum, { ms }) => sum + ms, 0);
  const middle = (step: string, figure: (cost: Cost) => number) =>
    median(costs.filter(({ name }) => name === step).map(figure));

  printRow('', HEADINGS);
  // A Set keeps insertion order, so the rows follow the order in which the steps were first
  // measured.
  for (const step of new Set(costs.map(({ name }) => name))) {
    // With 45,000 calls against 30,000 of the bare start, the first two cells are 45.0k and 1.50.
    // The costs must therefore include a run named BARE_START.
    printRow(step, [
      `${(middle(step, countCalls) / 1000).toFixed(1)}k`,
      (middle(step, countCalls) / middle(BARE_START, countCalls)).toFixed(2),
      middle(step, timeOf).toFixed(0),
      middle(step, ({ modules }) => modules.length),
      middle(step, ({ viewsMade }) => viewsMade),
      middle(step, ({ viewsLeft }) => viewsLeft),
      middle(step, ({ rendered }) => rendered.length),
      middle(step, ({ blockingCalls }) => blockingCalls.length),
      middle(step, ({ requests }) => requests.length),
    ]);
  }
  const libraries = middle(
    GUEST_START,
    ({ modules }) => modules.filter((id) => PUSH_AND_PAYMENT.test(sources.ofModule(id))).length,
  );
  console.log(
    `\ncalls: function calls, which vary by 1% where times vary by 20%; views: created native views; left: views that exist afterwards; renders: rendered components.`,
  );
  console.log(`${libraries} modules of a guest's start are the push and payment libraries'.`);
}

function printLargest(title: string, entries: [name: string, amount: number][]): void {
  const sums = new Map<string, number>();
  // Repeated names are added up before sorting: a 1, b 5, a 2 prints as b 5, a 3.
  for (const [name, amount] of entries) sums.set(name, (sums.get(name) ?? 0) + amount);
  const largest = [...sums].sort(([, a], [, b]) => b - a).slice(0, 40);
  console.log(
    `  ${title}: ${largest.map(([name, sum]) => `${name} ${Math.round(sum)}`).join(', ')}`,
  );
}

/** The package of a file, or its folder in the app. */
const packageOrFolder = (file: string) =>
  /^(src\/.*(?=\/)|(@[^/]+\/)?[^/]+)/.exec(file)?.[0] ?? file;
/**
 * With an amount of 1, the sums in printLargest become numbers of occurrences.
 */
const once = (name: string): [string, number] => [name, 1];

/** Prints where the costs of a step come from. */
export function printDetails(cost: Cost, samples: Sample[], sources: Sources): void {
  const stacks = samplesOf(cost, samples).map(({ lines, ms }) => ({
    files: lines.map((line) => sources.ofLine(line)),
    ms,
  }));
  const isOwn = (file: string) => file.startsWith('src/');
  console.log(`\n${cost.name}`);
  printLargest(
    'calls in',
    cost.calls.map(({ at, calls }) => [packageOrFolder(sources.ofOffset(at)), calls]),
  );
  // Time goes to the innermost file here, but to the innermost file of the app in the next list. A
  // sample of 2 ms in react/x.js, called by src/a.ts, counts for react here and for src/a.ts
  // there.
  printLargest(
    'ms in',
    stacks.map(({ files, ms }) => [packageOrFolder(files[0] ?? ''), ms]),
  );
  printLargest(
    'ms under',
    stacks.map(({ files, ms }) => [files.find(isOwn) ?? 'libraries', ms]),
  );
  printLargest(
    'modules',
    cost.modules.map((id) => once(packageOrFolder(sources.ofModule(id)))),
  );
  printLargest('renders', cost.rendered.map(once));
  printLargest('blocking', cost.blockingCalls.map(once));
  printLargest('requests', cost.requests.map(once));
}
