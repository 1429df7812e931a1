/*
 * Assembles the list of coaches for a state from the regional samples, the applicants and the
 * generated crowd, with the data set's name deciding which of them take part.
 */
import { records, type State } from '../../core/State';
import { people, type Person } from '../people';
import { coachesAbroad } from './abroad';
import { applicants } from './applicants';
import { type Coach, newCoach } from './coach';
import { crowd } from './crowd';
import { hokkaidoCoaches } from './hokkaido';
import { naganoCoaches } from './nagano';
import { northernHonshuCoaches } from './northernHonshu';

const sampleAccounts = Object.values<Person>(people)
  .filter(({ standing }) => standing?.role === 'coach')
  .map(({ id }) => id);

/** All coaches, including those whom learners cannot find yet: see `rules/coaches/gate.ts`. */
export const coaches = records<Coach[]>(({ dataSet }) => {
  // Copies each coach, so that setting a field later, as `mediaOf` does, leaves the imported
  // sample unchanged.
  const written = [
    ...hokkaidoCoaches,
    ...naganoCoaches,
    ...northernHonshuCoaches,
    ...coachesAbroad,
  ].map((coach) => ({ ...coach, legalName: coach.name }));
  switch (dataSet.name) {
    case 'sample':
      return [...written, ...applicants()];
    case 'empty':
      // Coaches who belong to a sample account start again as blank records under the same id, so
      // these accounts still find their coach.
      return [
        ...written.filter(({ id }) => !sampleAccounts.includes(id)),
        ...sampleAccounts.map(newCoach),
      ];
    case 'crowd':
    case 'busy':
      // The crowd is modelled on the written coaches only; the five applicants are added on top of
      // its size.
      return [...written, ...crowd(written), ...applicants()];
  }
});

export const findCoach = (state: State, id: unknown): Coach | undefined =>
  coaches(state).find((coach) => coach.id === id);
