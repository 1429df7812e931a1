import { type ReactNode, useEffect } from 'react';

import { initialUrl, subscribeUrls } from '@/platform/links';
import { handleURLCallback, PaymentSdkProvider } from '@/platform/payment/paymentSdk';
import { env, isStripeMobileConfigured } from '@/runtime/config/mobileEnv';

/** Forwards every link, because only the SDK can tell which ones belong to it. */
function forwardLinks(): () => void {
  const forward = (url: string | null) => (url ? handleURLCallback(url) : undefined);
  initialUrl()
    .then(forward)
    .catch(() => undefined);
  return subscribeUrls((url) => void forward(url));
}

function StripeRedirectHandler({ children }: { children: ReactNode }) {
  useEffect(forwardLinks, []);
  return children;
}

/** Initializes the payment SDK for its children, if the build includes the SDK. */
export function StripeMobileProvider({ children }: { children: ReactNode }) {
  if (!isStripeMobileConfigured) return children;
  return (
    <PaymentSdkProvider
      publishableKey={env.stripePublishableKey}
      testServiceOrigin={env.deploymentEnvironment === 'development' ? env.webBaseUrl : undefined}
      urlScheme="tarnova"
    >
      <StripeRedirectHandler>{children}</StripeRedirectHandler>
    </PaymentSdkProvider>
  );
}
