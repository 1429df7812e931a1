/*
 * Tests the agreement sheet and the legal page with a mocked backend that returns the expected
 * policy manifest. Registration plays the screen that owns the sheet, and read imitates layout and
 * scrolling, which don't happen by themselves in the test renderer. The remaining tests spoil the
 * manifest, or check how the page prints a document.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { expectedLegalPolicyManifest } from '@/domain/legal/policyManifest';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { renderOnPage } from '@/testing/renderOnPage';
import { AppButton } from '@/ui/controls/AppButton';

import { AgreementModal } from './AgreementModal';
import { LegalScreen } from './LegalScreen';

jest.mock('@/runtime/backend/supabaseClient', () => ({ getSupabase: jest.fn() }));

const rpc = jest.fn();
beforeEach(() => {
  jest.mocked(getSupabase).mockReturnValue({ rpc } as unknown as ReturnType<typeof getSupabase>);
  // Answers in the requested locale, so the response matches what the app expects unless a test
  // replaces it.
  rpc.mockReset().mockImplementation(async (_name, { p_locale: locale }) => ({
    data: expectedLegalPolicyManifest(locale),
  }));
});

const onConfirm = jest.fn();
beforeEach(() => onConfirm.mockClear());

/**
 * Holds the open state as a real owner would, so that one mounted sheet can be closed and opened
 * again.
 */
function Registration() {
  const [open, setOpen] = useState(false);
  return (
    <>
      <AppButton label="Read" onPress={() => setOpen(true)} />
      <AgreementModal
        onClose={() => setOpen(false)}
        onConfirm={onConfirm}
        type="terms"
        visible={open}
      />
    </>
  );
}

const button = (name: string) => screen.getByRole('button', { name });
const tick = () => fireEvent.press(screen.getByRole('checkbox'));
const confirm = () => fireEvent.press(button('Confirm and Continue'));

/** Lays out the text and its window with the given height, and scrolls. */
async function read(contentHeight: number, offset: number) {
  // Waits for the document to load, because the scroll events need its text to be on screen.
  const text = await screen.findByText(/^These terms govern/);
  fireEvent(text, 'layout', { nativeEvent: { layout: { height: 380 } } });
  fireEvent(text, 'contentSizeChange', 300, contentHeight);
  fireEvent.scroll(text, { nativeEvent: { contentOffset: { y: offset } } });
}

test('accepts an agreement only after reading to the end and ticking the box, each time it opens', async () => {
  renderOnPage(<Registration />);
  fireEvent.press(button('Read'));
  // 595 + 380 = 975, which leaves 25 of 1,000 unread: one too many, so the box stays disabled and
  // both presses do nothing.
  await read(1_000, 595);
  tick();
  confirm();
  expect(onConfirm).not.toHaveBeenCalled();

  // Now 24 are left, which counts as the end. Confirming still fails, because the earlier press on
  // the box did not count.
  await read(1_000, 596);
  confirm();
  expect(onConfirm).not.toHaveBeenCalled();
  tick();
  // Cancelled with the box ticked, to show that neither the tick nor the reading carries over to
  // the next opening.
  fireEvent.press(button('Cancel'));
  expect(onConfirm).not.toHaveBeenCalled();

  fireEvent.press(button('Read'));
  await read(1_000, 0);
  tick();
  confirm();
  expect(onConfirm).not.toHaveBeenCalled();
  // 700 + 380 goes past the end of the text, as a bouncing scroll view may, and still counts as
  // read.
  await read(1_000, 700);
  tick();
  confirm();
  expect(onConfirm).toHaveBeenCalledWith(
    'terms',
    expect.stringMatching(/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/),
  );
  // Once for each of the two openings.
  expect(rpc).toHaveBeenCalledTimes(2);
});

test('a text that fits its window counts as read immediately', async () => {
  renderOnPage(<Registration />);
  fireEvent.press(button('Read'));
  // Only 388 - 380 = 8 are out of view at offset 0, within the 24 that the test above allows.
  await read(388, 0);
  tick();
  confirm();
  expect(onConfirm).toHaveBeenCalledTimes(1);
});

/**
 * Holds the rows of the whole manifest; the cases below spoil it.
 */
const terms = expectedLegalPolicyManifest('zh-TW');

// Even a surplus copy of a valid row makes the whole response unusable, and the page offers a
// retry instead of a text.
test.each([
  ['an error', { data: null, error: { code: '500' } }],
  ['another digest', { data: terms.map((row) => ({ ...row, content_sha256: '0' })) }],
  ['an extra row', { data: [...terms, terms[0]] }],
])('shows no document after %s', async (_, response) => {
  rpc.mockResolvedValue(response);
  renderOnPage(<LegalScreen route={{ key: '', name: 'Legal', params: { type: 'risk' } }} />, {
    locale: 'zh-TW',
  });
  expect(await screen.findByText(/暫時無法顯示/)).toBeTruthy();
  expect(screen.getByRole('button', { name: '重試' })).toBeTruthy();
});

test('the page shows one document as plain text', async () => {
  renderOnPage(<LegalScreen route={{ key: '', name: 'Legal', params: { type: 'risk' } }} />);
  expect(
    await screen.findByText(/^High-risk .* 2026-08-12\.1 · 2026-08-12 · [0-9a-f]{12}… Skiing and/),
  ).toBeOnTheScreen();
});
