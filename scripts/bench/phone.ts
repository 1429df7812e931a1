// `npm run bench:phone`: measures the start, each main screen and the smallest changes on the
// simulated phone, with much data. `npm run bench:phone -- wallet` also shows what the matching
// steps spend their time on.
import { join } from 'node:path';
import { setFlagsFromString } from 'node:v8';

import { loadYoga } from 'yoga-layout/load';

import { COMMON_DISPLAY } from '../../e2e/phone/device/layout';
import { TestBackend } from '../../e2e/support/TestBackend';
import { people } from '../../local-backend/data/people';
import { giveUp, ROOT } from '../support/run.mjs';
import { buildApp } from './buildApp';
import { startCounting } from './phone/functionCalls';
import { coachLists, learnerLists } from './phone/longLists';
import { type Cost, MeteredPhone } from './phone/MeteredPhone';
import { printCosts, printDetails } from './phone/report';
import {
  BARE_START,
  bareStart,
  coachRound,
  coachStart,
  fillPictureCache,
  guestRound,
  guestStart,
  learnerRound,
  learnerStart,
  signInOnce,
} from './phone/rounds';
import { sampleScriptTime } from './phone/scriptTime';
import { Sources } from './phone/Sources';

const STARTS = 5;

/** Makes Node run like the phone's engine, which interprets precompiled bytecode. */
const LIKE_HERMES = '--no-opt --no-sparkplug --no-lazy --no-flush-bytecode';

async function main(wanted: RegExp | undefined): Promise<void> {
  const [app, bareApp] = await Promise.all([
    buildApp('android', 'app'),
    buildApp('android', 'bareApp'),
  ]);
  const [backend, yoga] = await Promise.all([TestBackend.start(app), loadYoga()]);
  await backend.reset('busy');

  setFlagsFromString(LIKE_HERMES);
  const costs: Cost[] = [];
  const settings = { backendPort: backend.port, locale: 'en-US', display: COMMON_DISPLAY, yoga };
  const phoneWith = (build: string) =>
    new MeteredPhone({ ...settings, build: join(ROOT, build) }, costs);
  const [bare, guest, learner, coach] = [
    phoneWith(bareApp),
    phoneWith(app),
    phoneWith(app),
    phoneWith(app),
  ];
  const quitAll = () => [bare, guest, learner, coach].forEach((phone) => phone.quit());
  // Alternate between the apps, so that other work on this machine slows all equally.
  const starts = Array.from({ length: STARTS }, () => [
    () => bareStart(bare),
    () => guestStart(guest),
    () => learnerStart(learner),
    () => coachStart(coach),
  ]);
  const screens = [
    () => guestRound(guest),
    () => learnerRound(learner, backend),
    () => coachRound(coach),
  ];
  const lists = [() => learnerLists(learner, backend), () => coachLists(coach)];
  // Paging takes longest, so it is skipped if only other steps were asked for.
  const visits = [...starts.flat(), ...screens, ...(!wanted || wanted.test('page') ? lists : [])];

  try {
    await Promise.all([signInOnce(learner, people.learner), signInOnce(coach, people.coach)]);
    await startCounting();
    // Most people have used the app before, so the first visits do not count.
    for (const visit of screens) await visit().finally(quitAll);
    fillPictureCache(guest, learner, coach);
    costs.length = 0;
    const samples = await sampleScriptTime(async () => {
      for (const visit of visits) await visit().finally(quitAll);
    });
    const sources = new Sources(join(ROOT, app));
    console.log('On the simulated phone, with much data (the starts are medians):');
    printCosts(costs, samples, sources);
    for (const [name, last] of new Map(costs.map((cost) => [cost.name, cost]))) {
      if (wanted?.test(name) && name !== BARE_START) printDetails(last, samples, sources);
    }
  } finally {
    for (const { device } of [bare, guest, learner, coach]) {
      device.network.close();
      for (const problem of new Set(device.problems)) console.error(problem);
    }
    await backend.stop();
  }
}

const [, , pattern] = process.argv;
main(pattern ? new RegExp(pattern) : undefined).catch((error: unknown) => giveUp(String(error)));
