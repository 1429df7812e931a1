/*
 * Runs the sign-in screen in a real navigator against a fake backend, and checks what is sent,
 * what is shown and where the user ends up. `open` renders the screen with the replies of one test
 * and returns the list of recorded calls, which keeps growing while the test acts. Elements are
 * found by their English texts, so changing a message can break a test. The agreement sheet is
 * replaced by a single button.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import { getLegalConsentBundle } from '@/domain/legal/consentBundle';
import type { AuthRedirect, RootStackParamList } from '@/navigation/routes';
import { takeSignInDestination } from '@/navigation/signInDestination';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { fakeBackend } from '@/testing/fakeBackend';
import { renderWithProviders } from '@/testing/renderWithProviders';
import { AppText } from '@/ui/content/AppText';
import type * as Buttons from '@/ui/controls/AppButton';

import type { AgreementModal } from '../legal/AgreementModal';
import { PasswordRecoveryProvider } from '../recovery/PasswordRecoveryProvider';
import { AuthScreen } from './AuthScreen';

const Stack = createNativeStackNavigator<RootStackParamList>();
/**
 * Its text on the screen shows that the navigator has left `Auth` for `Main`.
 */
const Home = () => <AppText>Home</AppText>;
const redirect: AuthRedirect = { screen: 'Main', params: { screen: 'BookingsTab' } };

// Reading a document to its end is covered by the tests of the sheet.
jest.mock('../legal/AgreementModal', () => ({
  AgreementModal({ visible, type, onClose, onConfirm }: ComponentProps<typeof AgreementModal>) {
    // Loaded inside the mock because jest moves `jest.mock` above the imports, where the module's
    // own variables are not ready yet.
    const { AppButton } = jest.requireActual<typeof Buttons>('@/ui/controls/AppButton');
    const agree = () => {
      onConfirm(type, 'now');
      onClose();
    };
    return visible ? <AppButton label="Agree" onPress={agree} /> : null;
  },
}));

const button = (name: string | RegExp) => screen.getByRole('button', { name });
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);
/**
 * May be undefined for an enabled button, so the tests expect `toBeFalsy()` there and `toBe(true)`
 * only for a disabled one.
 */
const isDisabled = (name: string) => button(name).props.accessibilityState?.disabled;

/**
 * The token endpoint's answer to a successful sign-in; its `user` alone also serves as the answer
 * to a registration.
 */
const grant = {
  access_token: 'a.b.c',
  refresh_token: 'refresh',
  expires_in: 3600,
  token_type: 'bearer',
  user: { id: 'ann' },
};

async function open(responses: Parameters<typeof fakeBackend>[0]) {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  // The responses of the test come last, so they can replace the default answer about phone
  // sign-in.
  const calls = fakeBackend({
    '/api/public/auth-capabilities': () => ({ phoneAuthEnabled: true }),
    ...responses,
  });
  renderWithProviders(
    <PasswordRecoveryProvider>
      <NavigationContainer>
        <Stack.Navigator initialRouteName="Auth">
          <Stack.Screen component={Home} name="Main" />
          <Stack.Screen component={AuthScreen} initialParams={{ redirect }} name="Auth" />
        </Stack.Navigator>
      </NavigationContainer>
    </PasswordRecoveryProvider>,
  );
  // The screen makes one call by itself when it opens. Waiting for it gives each test a known
  // start.
  await waitFor(() => expect(calls).toHaveLength(1));
  return calls;
}

test('signs in once, however often the button is pressed, and remembers where to go', async () => {
  let destination: unknown;
  const calls = await open({
    '/auth/v1/token': () => {
      // Taken while the request is still being answered, which shows that the destination is
      // stored before the session arrives.
      destination = takeSignInDestination();
      return grant;
    },
  });
  type('Email address', ' Ann@Example.com ');
  type('Password', ' secret ');
  fireEvent.press(button('Sign in'));
  fireEvent.press(button('Sign in'));
  // An edit made after pressing the button must not reach the request.
  type('Email address', 'too late');
  await screen.findByText('Home');
  const sent = calls.filter(({ path }) => path === '/auth/v1/token');
  // Matching against an array also checks its length, so a second request would fail here. The
  // address is trimmed and lowercased, the password only trimmed.
  expect(sent).toMatchObject([{ body: { email: 'ann@example.com', password: 'secret' } }]);
  expect(destination).toMatchObject({ routes: [{ name: 'Main' }] });
});

test('a sign-in whose response arrives after leaving the screen signs nobody in', async () => {
  let respond = () => {};
  const calls = await open({
    '/auth/v1/token': () => new Promise((resolve) => (respond = () => resolve(grant))),
  });
  // Clears a session that an earlier test may have left, since the last expectation needs to start
  // without one.
  await getSupabase().auth.signOut();
  type('Email address', 'ann@example.com');
  type('Password', 'secret');
  fireEvent.press(button('Sign in'));
  // Until the request has reached the backend, `respond` is still the empty function and would
  // answer nothing.
  await waitFor(() => expect(calls.at(-1)?.path).toBe('/auth/v1/token'));
  screen.unmount();
  respond();
  // One turn of the timer queue lets the late response be processed before the session is looked
  // at.
  await act(() => new Promise((resolve) => setTimeout(resolve, 0)));
  expect((await getSupabase().auth.getSession()).data.session).toBeNull();
});

// Each row pairs what the backend throws with the text the user should see; the `TypeError` stands
// for a lost connection.
test.each([
  [{ error_code: 'invalid_credentials', msg: 'Invalid' }, /check your account and password/],
  [{ error_code: 'email_not_confirmed', msg: 'Email not confirmed' }, /not yet activated/],
  [
    { error_code: 'over_request_rate_limit', msg: 'Request rate limit reached' },
    /Too many requests/,
  ],
  [new TypeError('Network request failed'), /Check your connection/],
])('explains why a sign-in failed, and discards its destination: %#', async (failure, text) => {
  await open({
    '/auth/v1/token': () => {
      throw failure;
    },
  });
  type('Email address', 'ann@example.com');
  type('Password', 'secret');
  // Submits from the keyboard, so this way of signing in is covered besides the button.
  fireEvent(screen.getByLabelText('Password'), 'submitEditing');
  await screen.findByText(text);
  expect(takeSignInDestination()).toBeUndefined();
  expect(isDisabled('Sign in')).toBeFalsy();
});

describe('registering by e-mail', () => {
  const consent = 'rpc/release015_begin_registration_consent';

  async function fillIn(responses: Parameters<typeof fakeBackend>[0]) {
    const calls = await open(responses);
    // This press switches to registering; the button with the same name at the end of `fillIn`
    // submits the form.
    fireEvent.press(button('Create account'));
    type('Email address', 'ann@example.com');
    type('Password', 'secret');
    fireEvent.press(screen.getByRole('radio', { name: 'Coach' }));
    // The colon occurs in the label of the button beside a document, not in the pressable title,
    // so each pattern finds one button.
    for (const document of [/: Terms/, /: Privacy/, /: High-risk/]) {
      fireEvent.press(button(document));
      fireEvent.press(button('Agree'));
    }
    fireEvent.press(button('Create account'));
    return calls;
  }

  test('sends role and consent, and returns to signing in', async () => {
    const calls = await fillIn({ [consent]: () => 'nonce', '/auth/v1/signup': () => grant.user });
    await screen.findByText(/an activation link is on its way/);
    const documents = getLegalConsentBundle('en');
    // The order matters: the consent is recorded first, because the registration carries the nonce
    // it returns.
    const [agreed, signUp] = calls.slice(-2);
    expect(agreed?.body).toEqual({
      p_documents: documents,
      p_locale: 'en',
      p_provider: 'email',
      p_flow_type: 'mobile_email',
      p_flow_binding: 'ann@example.com',
    });
    expect(signUp?.query.redirect_to).toMatch(/\/en\/auth\/callback\?type=signup&next=%2F$/);
    expect(signUp?.body).toMatchObject({
      email: 'ann@example.com',
      password: 'secret',
      data: { role: 'coach', legal_policy_manifest: documents, legal_registration_nonce: 'nonce' },
    });
    // The address stays for the sign-in that follows, while the password must be typed again.
    expect(screen.getByLabelText('Email address').props.value).toBe('ann@example.com');
    expect(screen.getByLabelText('Password').props.value).toBe('');
  });

  test('shows an error when the consent is refused', async () => {
    const calls = await fillIn({
      [consent]: () => {
        throw { code: 'P0001', message: 'LEGAL_CURRENT_CONSENTS_REQUIRED' };
      },
    });
    await screen.findByText(/Something went wrong/);
    // The consent being the last call shows that no registration was sent after the refusal.
    expect(calls.at(-1)?.path).toBe(consent);
  });
});

test('one countdown applies to links and codes alike, until the user leaves the phone steps', async () => {
  const calls = await open({
    '/api/mobile/auth/recovery/email/request': () => ({ ok: true }),
    '/api/mobile/auth/recovery/phone/request': () => ({ ok: true, data: { challengeToken: 'c' } }),
  });
  fireEvent.press(button('Forgot password?'));
  type('Email address', 'ann@example.com');
  fireEvent.press(button('Send reset link'));
  await screen.findByText(/a reset link is on its way/);
  expect(isDisabled('Send reset link (60s)')).toBe(true);
  // The keyboard can submit even though the button is disabled, so the number of calls must stay
  // the same.
  const sent = calls.length;
  await act(async () => fireEvent(screen.getByLabelText('Email address'), 'submitEditing'));
  expect(calls).toHaveLength(sent);

  fireEvent.press(screen.getByRole('tab', { name: 'Phone' }));
  fireEvent.press(button('Forgot password?'));
  type('Phone number', '650 555-1234');
  fireEvent.press(button('Send code'));
  await screen.findByLabelText('Verification code');
  // The spaces and the dash are dropped and +1 is put in front of the ten digits.
  expect(calls.at(-1)?.body).toEqual({ phone: '+16505551234' });
  expect(isDisabled('60s')).toBe(true);
  fireEvent.press(button('← Back to sign in'));
  fireEvent.press(screen.getByRole('tab', { name: 'Email' }));
  // The label has lost its seconds, so leaving the phone steps has ended the countdown for links
  // as well.
  expect(isDisabled('Send reset link')).toBeFalsy();
});

test('offers signing in by phone until the server says no, then returns to e-mail', async () => {
  // Replaced once the screen asks for the capabilities, which lets the test hold the answer back
  // and choose its moment.
  let respond = (_: object) => undefined as void;
  await open({
    '/api/public/auth-capabilities': () => new Promise<object>((resolve) => (respond = resolve)),
  });
  fireEvent.press(screen.getByRole('tab', { name: 'Phone' }));
  // No answer has come yet, and the phone flow is usable all the same.
  expect(isDisabled('Sign in')).toBeFalsy();
  await act(async () => respond({ phoneAuthEnabled: false }));
  await screen.findByLabelText('Email address');
  // With e-mail as the only way left, there is nothing to choose between and the tabs disappear.
  expect(screen.queryByRole('tab')).toBeNull();
});
