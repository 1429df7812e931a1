import { fireEvent, screen } from '@testing-library/react-native';

import { renderWithProviders } from '@/testing/renderWithProviders';

import { readCoachResort } from '../../coachResort';
import { countryCodeToEmoji, getCountryLabel, getCountryOptions } from './countryOptions';
import { ResortPicker } from './ResortPicker';

const JAPANESE = [...'ABCDEFGHIJK'];
const RESORTS = [
  ...JAPANESE.map((id) => ({ id, name_en: `Resort ${id}`, country_code: 'jp' })),
  { id: 'W', name_en: 'Whistler', country_code: 'CA' },
].map(readCoachResort);

test('allows ten resorts in one country, and keeps them until one in another country is picked', () => {
  const onChange = jest.fn();
  const selectedIds = JAPANESE.slice(0, 10);
  renderWithProviders(
    <ResortPicker onChange={onChange} resorts={RESORTS} selectedIds={selectedIds} />,
  );
  expect(screen.getByText('+7')).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('button', { name: /10 resorts selected/ }));
  expect(screen.getByRole('checkbox', { name: /Resort K/ })).toBeDisabled();

  fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  fireEvent.press(screen.getByRole('checkbox', { name: /Japan/ }));
  expect(onChange).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  fireEvent.press(screen.getByRole('checkbox', { name: /Canada/ }));
  expect(onChange).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('checkbox', { name: /Whistler/ }));
  expect(onChange).toHaveBeenCalledWith(['W']);
});

test('finds countries by their names in both Chinese scripts', () => {
  const found = (query: string) =>
    getCountryOptions('zh-TW').flatMap(({ code, searchText }) =>
      searchText.includes(query) ? code : [],
    );
  expect(
    ['臺灣', '台灣', '台湾', '美國', '韓國', '法國', '法国'].map((query) => found(query)[0]),
  ).toEqual(['TW', 'TW', 'TW', 'US', 'KR', 'FR', 'FR']);
});

test.each([
  [' jp ', 'zh-TW', '日本', '🇯🇵'],
  ['TW', 'en', 'Taiwan', '🇹🇼'],
  ['HK', 'zh-TW', '中國香港', '🇭🇰'],
  ['usa', 'en', 'USA', '🌐'],
  ['', 'en', '', '🌐'],
] as const)('shows the country "%s" in the language "%s" as "%s"', (code, locale, label, flag) => {
  expect([getCountryLabel(code, locale), countryCodeToEmoji(code)]).toEqual([label, flag]);
});
