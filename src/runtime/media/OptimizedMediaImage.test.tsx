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
const imageProps = () => screen.UNSAFE_queryByType(Image)?.props;

test('a public picture is rendered from its cached copy, else from its own URL', async () => {
  resolveUri.mockResolvedValueOnce('file:///cached');
  render(<OptimizedMediaImage uri={PICTURE} variant="thumbnail" displayWidth={100} />);
  expect(imageProps()).toBeUndefined();
  await act(async () => undefined);
  expect(imageProps()).toMatchObject({ source: { uri: 'file:///cached' }, cachePolicy: 'memory' });

  resolveUri.mockRejectedValueOnce(new Error('too large'));
  screen.rerender(<OptimizedMediaImage uri={`${PICTURE}&b=1`} variant="thumbnail" />);
  await act(async () => undefined);
  expect(imageProps()).toMatchObject({ source: { uri: `${PICTURE}&b=1` }, cachePolicy: 'none' });
});

test.each([
  ['private', PICTURE],
  ['transient', 'file:///picked.jpg'],
  ['public', 'https://other.example/flag.png'],
] as const)('a %s picture at %s is never stored', (privacy, uri) => {
  render(<OptimizedMediaImage uri={uri} variant="hero" privacy={privacy} />);
  expect(imageProps()).toMatchObject({ source: { uri }, cachePolicy: 'none', contentFit: 'cover' });
});

test('a bundled avatar is rendered without a download', () => {
  render(<OptimizedMediaImage uri="/img/avatars/skier-04.svg" variant="avatar" />);
  expect(imageProps()).toMatchObject({ source: systemAvatars[3]?.image, contentFit: 'contain' });
});

test('a picture that fails to load leaves a plain box until the URL changes', () => {
  const onError = jest.fn();
  const picture = (uri: string) => (
    <OptimizedMediaImage uri={uri} variant="hero" accessibilityLabel="Slope" onError={onError} />
  );
  render(picture('/a.png'));
  expect(screen.getByRole('img', { name: 'Slope' })).toBeOnTheScreen();
  act(() => void imageProps()?.onError({ error: '404' }));
  expect(onError).toHaveBeenCalledWith({ error: '404' });
  expect(imageProps()).toBeUndefined();
  screen.rerender(picture('/b.png'));
  expect(imageProps()).toMatchObject({ source: { uri: `${ORIGIN}/b.png` } });
});
