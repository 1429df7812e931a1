/*
 * Runs the notification and push calls of the local backend from end to end. Each test signs in
 * one or both people, causes notifications through the control interface, and then reads the
 * result through the same account calls that a client would use. The tests compare states before
 * and after a step, so the order of the steps within a test matters. One test empties the data
 * first because it checks exact lists, while the others that read the list rely on notifications
 * already in the data set.
 */
import type { SupabaseClient } from '@supabase/supabase-js';

import { backendForTests } from '../../backendForTests';
import { people, type Person } from '../../data/people';
import type { Push } from '../../hosted/pushRelay';

const { call, control, signIn } = backendForTests();

/**
 * Puts the path prefix in place of the first space, so 'GET notifications' becomes 'GET
 * /api/mobile/account/notifications'. It returns only the data of the body, so a refused call
 * isn't reported here and shows up in later expectations.
 */
const account = async (request: string, client: SupabaseClient, body?: object) =>
  (await call(request.replace(' ', ' /api/mobile/account/'), body, client)).body.data;
const notify = ({ id }: Person, title: string, payload = {}) =>
  control(`notifications/${id}`, { scenario: 'news', title, payload });

test.each([people.learner, people.coach])(
  'the pages of $name contain each group once, even if new notifications arrive meanwhile',
  async (person) => {
    const client = await signIn(person.email);
    // The reference list is read in one page of up to 50 before anything changes. The comparison
    // below needs all groups to fit into that page.
    const { items: all } = await account('GET notifications?limit=50', client);
    const { items, next_cursor: next } = await account('GET notifications', client);
    // This arrives between the two page requests. A position counted from the start of the list
    // would now shift by one and repeat a group, whereas the cursor names the last place reached.
    await notify(person, 'Meanwhile');
    const before = `beforePriority=${next.priority}&beforeCreatedAt=${next.created_at}&beforeId=${next.id}`;
    const rest = await account(`GET notifications?limit=50&${before}`, client);
    // The two pages together must equal the earlier list, so the new notification may not appear
    // in the second page either. A null cursor shows that nothing is left.
    expect([[...items, ...rest.items], rest.next_cursor]).toEqual([all, null]);
  },
);

test('a critical notification comes first until it is read', async () => {
  const learner = await signIn(people.learner.email);
  const { items } = await account('GET notifications?limit=50', learner);
  expect(items[0]).toMatchObject({ priority: 2, read_at: null });
  const group = { action: 'read_group', groupKey: items[0].group_key };
  await account('PATCH notifications', learner, group);
  const later = (await account('GET notifications?limit=50', learner)).items;
  expect(later[0].id).not.toBe(items[0].id);
  // Reading doesn't remove the notification from the list. It lowers its priority from 2 to 0,
  // which is why another one can now be first.
  expect(later.find(({ id }: { id: string }) => id === items[0].id).priority).toBe(0);
});

test('a group is marked as read as a whole, and only by its owner', async () => {
  // Without the reset, the exact list and the unread count below would include notifications of
  // the data set.
  await control('reset', { dataSet: 'empty' });
  const [learner, coach] = [await signIn(people.learner.email), await signIn(people.coach.email)];
  await notify(people.learner, 'Paid', { order_id: '1' });
  await notify(people.learner, 'Accepted', { order_id: '1' });
  const { items } = await account('GET notifications', learner);
  // Both notifications have the same order_id, so they form one group that shows the latest title
  // and counts two events.
  expect(items).toMatchObject([{ title: 'Accepted', event_count: 2, read_at: null }]);

  const group = { action: 'read_group', groupKey: items[0].group_key };
  // The coach tries all three ways of marking something as read, using the learner's group key and
  // notification id. None of them may change the learner's count.
  await account('PATCH notifications', coach, group);
  await account('PATCH notifications', coach, { action: 'read_all' });
  await account('POST notification-badge', coach, { notificationId: items[0].id });
  expect((await account('GET notifications', coach)).items).toEqual([]);
  // The count is 1 although the group has two events, because it counts unread groups.
  expect((await account('GET notification-badge', learner)).unreadCount).toBe(1);
  expect((await account('PATCH notifications', learner, group)).unreadCount).toBe(0);
});

test('a push is sent to all devices of its account, if push notifications are turned on', async () => {
  const [learner, coach] = [await signIn(people.learner.email), await signIn(people.coach.email)];
  const device = { installationId: 'phone', pushToken: 'token', platform: 'android' };
  await account('POST push-devices', learner, device);
  // The device is registered at this point but consent is not given, so this title must be missing
  // from the pushes.
  await notify(people.learner, 'Switched off');
  await account('PATCH notification-preferences', learner, { pushEnabled: true });
  // The coach names the learner's installation. The call must leave that device in place, or the
  // next push would not be sent.
  await account('DELETE push-devices', coach, device);
  await notify(people.learner, 'Switched on');

  // Registering the same phone for the coach takes it away from the learner, whose consent stays
  // on. That explains the count of 0 devices next to pushEnabled true below.
  await account('POST push-devices', coach, device);
  await notify(people.learner, 'Handed over');
  expect(((await control('pushes')) as Push[]).map(({ title }) => title)).toEqual(['Switched on']);
  expect(await account('GET notification-preferences', learner)).toMatchObject({
    pushEnabled: true,
    registeredDeviceCount: 0,
  });
});

test('notifications appear in the language of the app, including earlier ones', async () => {
  const learner = await signIn(people.learner.email);
  const titles = async () =>
    (await account('GET notifications?limit=50', learner)).items.map(
      ({ title }: { title: string }) => title,
    );
  expect(await titles()).toContain('Strong wind expected this weekend');
  // No coaches are requested, so p_locale is the part of this call that matters to the test. The
  // titles read afterwards are those of existing notifications.
  await learner.rpc('release091_get_mobile_coach_search_enrichment', {
    p_coach_user_ids: [],
    p_locale: 'zh-TW',
  });
  expect(await titles()).toContain('本週末預計有強風');
  await call('POST /api/user/preferred-language', { preferred_language: 'zh-CN' }, learner);
  expect(await titles()).toContain('本周末预计有大风');
});
