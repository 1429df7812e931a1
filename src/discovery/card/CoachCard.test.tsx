import { fireEvent, screen } from '@testing-library/react-native';

import { renderWithProviders } from '@/testing/renderWithProviders';
import { testCoach } from '@/testing/testCoach';

import type { CoachSearchItem } from '../coachTypes';
import { CoachCard, type CoachCardProps } from './CoachCard';

jest.mock('@/i18n/CurrencyProvider', () => ({
  useCurrency: () => ({ formatJpy: (amount: number) => `¥${amount}` }),
}));

const PRICED: Partial<CoachSearchItem> = {
  privatePriceJpy: 9000,
  groupPriceJpy: 6000,
  groupPriceMinRiders: 2,
  groupPriceMaxRiders: 4,
};

const cardOf = (coach: CoachSearchItem, props: Partial<CoachCardProps> = {}) => (
  <CoachCard coach={coach} onPress={jest.fn()} onSave={jest.fn()} riders={1} {...props} />
);

test.each<[number, Partial<CoachSearchItem>, string, string]>([
  [1, PRICED, '1:1 price', '¥9000 / hour'],
  [2, PRICED, 'Group price · 2-4 riders', '¥6000 / person / hour'],
  [2, { ...PRICED, groupPriceMaxRiders: undefined }, 'Group price', '¥6000 / person / hour'],
  [2, { ...PRICED, groupPriceJpy: 0 }, '1:1 price', '¥9000 / hour'],
  [2, { ...PRICED, pricingPending: true }, 'Price', 'Pending'],
  [1, {}, 'Price', 'Ask coach'],
])('the price for %i riders with %j: %s, %s', (riders, known, prefix, value) => {
  renderWithProviders(cardOf(testCoach('a', known), { riders }));
  screen.getByText(prefix);
  screen.getByText(value);
});

test('shows a coach with few details', () => {
  const known = { publicName: '', availableDaysInTrip: 0, teachingLanguages: [] };
  renderWithProviders(cardOf(testCoach('a', known)));
  for (const text of ['Coach', 'New', '0 reviews', 'Resort flexible', 'Language flexible']) {
    screen.getByText(text);
  }
  screen.getByText('0 days match');

  // Without any named language, the coach does not count as flexible.
  screen.rerender(cardOf(testCoach('a')));
  expect(screen.queryByText('Language flexible')).toBeNull();
});

test('keeps its callbacks until a displayed prop or the interaction key changes', () => {
  const coach = testCoach('a');
  const saves = [jest.fn(), jest.fn(), jest.fn()] as const;
  const press = () => fireEvent.press(screen.getByRole('button', { name: 'Save coach' }));

  renderWithProviders(cardOf(coach, { onSave: saves[0], interactionKey: 'anonymous' }));
  screen.rerender(cardOf(coach, { onSave: saves[1], interactionKey: 'anonymous' }));
  press();
  screen.rerender(cardOf(coach, { onSave: saves[2], interactionKey: 'user' }));
  press();
  expect(saves.map((save) => save.mock.calls.length)).toEqual([1, 0, 1]);
});
