/*
 * Tests saved coaches through the API and the tables, and also the consultation threads, all on
 * one shared backend.
 */
import { backendForTests } from '../../backendForTests';
import { people } from '../../data/people';

const { call, signIn } = backendForTests();
const PATH = '/api/mobile/wishlist/items';

test('the next page of saved coaches continues after the previous one, even if a coach was removed meanwhile', async () => {
  const client = await signIn(people.secondLearner.email);
  const read = async (query = '') =>
    (await call(`GET ${PATH}?locale=en${query}`, undefined, client)).body.data;
  const first = await read();
  const [{ coachId }] = first.items;
  // Removes a coach of the first page between the two reads. Paging by position would then skip
  // one coach.
  await call(`DELETE ${PATH}?coachId=${coachId}`, undefined, client);
  const second = await read(`&cursor=${first.nextCursor}`);
  expect(second.nextCursor).toBeNull();

  const ids = [...first.items, ...second.items].map((item) => item.coachId);
  const { data } = await client.from('wishlist_items').select('coach_user_id');
  // The removed coach is still at index 0 of `first`, so it is cut off before the comparison with
  // the table.
  expect(ids.slice(1).sort()).toEqual(data?.map((row) => row.coach_user_id).sort());

  // Saving the coach again gives it the highest number, so it returns to the top of the list.
  await call(`POST ${PATH}`, { coachId }, client);
  expect((await read()).items[0].coachId).toBe(coachId);
});

test('a learner has one general thread with each coach', async () => {
  const ask = async (email: string) => {
    const path = '/api/mobile/messages/threads/consultation';
    return (await call(`POST ${path}`, { coachUserId: people.coach.id }, await signIn(email))).body;
  };
  const { data } = await ask(people.learner.email);
  expect((await ask(people.learner.email)).data).toEqual(data);
  expect((await ask(people.secondLearner.email)).data).not.toEqual(data);
  expect(await ask(people.coach.email)).toMatchObject({ ok: false });
});
