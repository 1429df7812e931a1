import { act, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';

import { resolveMobileMediaUri } from './mediaCache';
import { OptimizedMediaImage } from './OptimizedMediaImage';
import { systemAvatars } from './systemAvatars';

const ORIGIN = 'https://tarnova.example';
const PICTURE = `${ORIGIN}/api/public/media/a?v=00000000-0000-4000-8000-000000000000`;

jest.mock('../config/mobileEnv', () => ({ env: { webBaseUrl: 'https://tarnova.example' } }));
jest.mock('expo-image', () => ({ Image: () => null }));
jest.mock('./mediaCache', () => ({
  ...jest.requireActual<object>('./mediaCache'),
  resolveMobileMediaUri: jest.fn(),
}));

const resolveUri = jest.mocked(resolveMobileMediaUri);
const drawn = () => screen.UNSAFE_queryByType(Image)?.props;

test('a public picture is drawn from its kept copy, else from its own address', async () => {
  resolveUri.mockResolvedValueOnce('file:///kept');
  render(<OptimizedMediaImage uri={PICTURE} variant="thumbnail" displayWidth={100} />);
  expect(drawn()).toBeUndefined();
  await act(async () => undefined);
  expect(drawn()).toMatchObject({ source: { uri: 'file:///kept' }, cachePolicy: 'memory' });

  resolveUri.mockRejectedValueOnce(new Error('too large'));
  screen.rerender(<OptimizedMediaImage uri={`${PICTURE}&b=1`} variant="thumbnail" />);
  await act(async () => undefined);
  expect(drawn()).toMatchObject({ source: { uri: `${PICTURE}&b=1` }, cachePolicy: 'none' });
});

test.each([
  ['private', PICTURE],
  ['transient', 'file:///picked.jpg'],
  ['public', 'https://other.example/flag.png'],
] as const)('a %s picture at %s is never stored', (privacy, uri) => {
  render(<OptimizedMediaImage uri={uri} variant="hero" privacy={privacy} />);
  expect(drawn()).toMatchObject({ source: { uri }, cachePolicy: 'none', contentFit: 'cover' });
});

test('a packaged avatar needs no address', () => {
  render(<OptimizedMediaImage uri="/img/avatars/skier-04.svg" variant="avatar" />);
  expect(drawn()).toMatchObject({ source: systemAvatars[3]?.image, contentFit: 'contain' });
});

test('a picture that fails leaves a plain box until there is another one', () => {
  const onError = jest.fn();
  const draw = (uri: string) => (
    <OptimizedMediaImage uri={uri} variant="hero" accessibilityLabel="Slope" onError={onError} />
  );
  render(draw('/a.png'));
  expect(screen.getByRole('img', { name: 'Slope' })).toBeOnTheScreen();
  act(() => void drawn()?.onError({ error: '404' }));
  expect(onError).toHaveBeenCalledWith({ error: '404' });
  expect(drawn()).toBeUndefined();
  screen.rerender(draw('/b.png'));
  expect(drawn()).toMatchObject({ source: { uri: `${ORIGIN}/b.png` } });
});
