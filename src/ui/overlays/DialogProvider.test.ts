/*
 * Tests the promise that `ask` returns by opening dialogs and pressing what is on the screen. Each
 * test begins with a newly rendered hook, whose API is kept in `dialog`. Answers are collected in
 * arrays, so an empty array means that the question is still open and `[undefined]` that it was
 * cancelled.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { createElement } from 'react';
import { Modal, View } from 'react-native';

import { renderHookWithProviders, renderWithProviders } from '@/testing/renderWithProviders';

import { type DialogApi, useDialog } from './DialogProvider';

let dialog: DialogApi;

/** Opens a dialog and returns its answers, which stay empty while it is open. */
function ask(...args: Parameters<DialogApi['ask']>) {
  const answers: unknown[] = [];
  // `void` keeps the promise from `act`, which would otherwise wait for an answer that comes only
  // after a later press.
  act(() => void dialog.ask(...args).then((answer) => answers.push(answer)));
  return answers;
}

/**
 * The asynchronous `act` lets the promise callbacks run, so the answers are filled in before the
 * next expectation.
 */
const press = (name: string) =>
  act(async () => void fireEvent.press(screen.getByRole('button', { name })));
const goBack = () => act(async () => void screen.UNSAFE_getByType(Modal).props.onRequestClose());

const LEAVE = {
  title: 'Discard changes?',
  actions: [
    { label: 'Save', value: 'save' },
    { label: 'Later', value: 'later' },
    { label: 'Copy', value: 'copy' },
    { label: 'Discard', value: 'discard', style: 'destructive' as const },
  ],
  cancelLabel: 'Keep editing',
};

beforeEach(() => {
  dialog = renderHookWithProviders(useDialog).result.current;
});

test('returns the value of the pressed action and closes', async () => {
  const answers = ask(LEAVE);
  // Four actions and the cancel button. The backdrop has no button role and is not counted.
  expect(screen.getAllByRole('button')).toHaveLength(5);
  await press('Discard');
  expect(answers).toStrictEqual(['discard']);
  expect(screen.queryByText('Discard changes?')).toBeNull();
});

test('the cancel button and the back action return undefined', async () => {
  const cancelled = ask(LEAVE);
  await press('Keep editing');
  expect(cancelled).toStrictEqual([undefined]);

  const left = ask(LEAVE);
  await goBack();
  expect(left).toStrictEqual([undefined]);
  expect(screen.queryByText('Discard changes?')).toBeNull();
});

test('a message without actions has one button that closes it', async () => {
  const answers = ask({ title: 'No access to photos' });
  // With neither actions nor a cancel label, `Dialog` falls back to its translated "close" label.
  await press('Close');
  expect(answers).toStrictEqual([undefined]);
});

test('a second question waits for the first one', async () => {
  const first = ask({ title: 'First' });
  const second = ask({ title: 'Second' });
  expect(screen.queryByText('Second')).toBeNull();
  await press('Close');
  // Only the first question is answered; the second has just opened.
  expect([first, second]).toStrictEqual([[undefined], []]);
  expect(screen.getByText('Second')).toBeTruthy();
});

test('a question is cancelled when the component that asked it unmounts', async () => {
  // Records the API that the component receives on each render, and renders nothing.
  const rendered = jest.fn<null, [DialogApi]>(() => null);
  const Asker = () => rendered(useDialog());
  const { rerender } = renderWithProviders(createElement(Asker));
  // Takes the API of `Asker` in place of the one from `beforeEach`, because the question must
  // belong to the component that unmounts. The default only applies if there was no render.
  [dialog = dialog] = rendered.mock.lastCall ?? [];
  const answers = ask(LEAVE);
  expect(screen.getByText('Discard changes?')).toBeTruthy();
  // Rendering a plain view in its place unmounts `Asker` while its question is open.
  await act(async () => rerender(createElement(View)));
  expect(answers).toStrictEqual([undefined]);
  // A late question through the old API is answered with undefined and opens nothing, so code
  // still waiting after the unmount can finish.
  expect(await dialog.ask(LEAVE)).toBeUndefined();
  expect(screen.queryByText('Discard changes?')).toBeNull();
});
