import { ORIGIN } from '../../support/browser';
import type { Device } from '../device/Device';

/**
 * `payUnread`: the charge succeeds, but the SDK cannot read the result and reports a failure.
 * `payAndStay`: the charge succeeds, and the sheet stays open.
 * `stay`: the sheet stays open, and nothing is paid.
 */
type PayerAction = 'pay' | 'payUnread' | 'payAndStay' | 'stay' | 'decline' | 'cancel';

interface SheetSetup {
  paymentIntentClientSecret: string;
  primaryButtonLabel?: string;
}

const errorOf = (code: string, message: string) => ({
  error: { code, message, localizedMessage: message },
});

export function stripe(device: Device) {
  /** What the payer does on the next sheets, in order. Without an entry, they pay. */
  const payer: PayerAction[] = [];
  const presented: SheetSetup[] = [];

  /** Sends the payer's choice to the payment service of the local backend. */
  const showSheet = (clientSecret: string) =>
    device.cover(async () => {
      const action = payer.shift() ?? 'pay';
      if (action === 'stay') await new Promise(() => undefined);
      const { status } = await device.network.send({
        url: `${ORIGIN}/test-payments/intents/${clientSecret}`,
        method: 'POST',
        body: Buffer.from(JSON.stringify({ choice: action.startsWith('pay') ? 'pay' : action })),
      });
      if (action === 'payAndStay') await new Promise(() => undefined);
      if (action === 'cancel') return errorOf('Canceled', 'The payment flow has been canceled');
      return action === 'pay' && status === 200 ? {} : errorOf('Failed', 'The payment has failed.');
    });

  device.reactNativeModule('StripeSdk', () => {
    let isInitialised = false;
    let setup: SheetSetup | undefined;
    /** The library makes one sheet for each process, which belongs to the window of that moment. */
    let sheetWindow: number | undefined;
    const notReady = errorOf('Failed', 'Stripe has not been initialized.');
    return {
      getConstants: () => ({ API_VERSIONS: {}, SYSTEM_INFO: {} }),
      initialise: async () => void (isInitialised = true),
      initPaymentSheet: async (newSetup: SheetSetup) => {
        if (!isInitialised) return notReady;
        setup = newSetup;
        sheetWindow ??= device.windowNumber;
        return {};
      },
      presentPaymentSheet: async () => {
        if (!setup) return errorOf('Failed', 'No payment sheet has been initialized yet.');
        if (sheetWindow !== device.windowNumber) {
          return errorOf('Failed', 'The host activity is not in a valid state (DESTROYED).');
        }
        presented.push(setup);
        return showSheet(setup.paymentIntentClientSecret);
      },
      confirmPayment: async (secret: string) => (isInitialised ? showSheet(secret) : notReady),
      // Android's SDK handles no return URLs.
      handleURLCallback: async () => null,
    };
  });
  device.lacks('reactNative', 'OnrampSdk');
  return { payer, presented };
}
