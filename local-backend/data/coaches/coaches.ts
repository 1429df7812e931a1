import { records, type State } from '../../core/state';
import { people } from '../people';
import { coachesAbroad } from './abroad';
import type { Coach } from './coach';
import { crowd } from './crowd';
import { hokkaidoCoaches } from './hokkaido';
import { naganoCoaches } from './nagano';
import { northernHonshuCoaches } from './northernHonshu';

const sampleAccounts: string[] = [people.coach.id, people.secondCoach.id, people.coachAbroad.id];

/** The coaches whom learners can find. */
export const coaches = records<Coach[]>(({ dataSet }) => {
  const written = [
    ...hokkaidoCoaches,
    ...naganoCoaches,
    ...northernHonshuCoaches,
    ...coachesAbroad,
  ].map((coach) => ({ ...coach }));
  switch (dataSet.name) {
    case 'sample':
      return written;
    case 'empty':
      return written.filter(({ id }) => !sampleAccounts.includes(id));
    case 'crowd':
      return [...written, ...crowd(written)];
  }
});

export const findCoach = (state: State, id: unknown): Coach | undefined =>
  coaches(state).find((coach) => coach.id === id);
