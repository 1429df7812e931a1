/*
 * Provides the display currency, a way to change it and price formatters that match it. The first
 * render uses the device region and the built-in rates, so prices never wait for storage or the
 * network. Two effects then replace these with the stored choice and the loaded rates. Either
 * change creates new formatters, which reach the components through the context.
 */
import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';

import { preferredLocales } from '@/platform/device/deviceLocales';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

import { type DisplayCurrencyCode, FALLBACK_RATES, isDisplayCurrency } from './currencyConversion';
import { loadExchangeRates } from './exchangeRatesApi';
import { createMoneyFormatters } from './moneyFormatters';

const choice = new StoredRecord({
  name: 'alpinix.currency',
  isText: true,
  // A stored text that is not a supported code counts as no choice, and the device's currency
  // stays.
  read: (stored) => (isDisplayCurrency(stored) ? stored : undefined),
});

const CURRENCY_REGIONS: [DisplayCurrencyCode, string[]][] = [
  ['CNY', ['CN']],
  ['TWD', ['TW']],
  ['HKD', ['HK', 'MO']],
  ['USD', ['US', 'CA', 'AU', 'NZ']],
  ['EUR', ['AT', 'BE', 'DE', 'ES', 'FI', 'FR', 'IE', 'IT', 'NL', 'PT']],
];

/** The currency in which prices are shown. Payments always use the order's own currency. */
interface CurrencyContextValue extends ReturnType<typeof createMoneyFormatters> {
  currency: DisplayCurrencyCode;
  setCurrency: (currency: DisplayCurrencyCode) => void;
}

const CurrencyContext = createContext<CurrencyContextValue | null>(null);

function deviceCurrency(): DisplayCurrencyCode {
  // Only the first preferred locale counts. A region that is missing or not listed above leads to
  // JPY.
  const region = preferredLocales()[0]?.regionCode?.toUpperCase() ?? '';
  return CURRENCY_REGIONS.find(([, regions]) => regions.includes(region))?.[0] ?? 'JPY';
}

export function CurrencyProvider({ children }: { children: ReactNode }) {
  const [currency, showCurrency] = useState(deviceCurrency);
  const [rates, setRates] = useState(FALLBACK_RATES);
  // A ref, because the effect below runs only once and would see an outdated state value.
  const hasChosen = useRef(false);

  useEffect(() => {
    const unmounted = new AbortController();
    const { signal } = unmounted;
    void choice.read().then((stored) => {
      // The read may finish after the user has chosen a currency, and must not undo that choice.
      if (stored && !signal.aborted && !hasChosen.current) showCurrency(stored);
    });
    return () => unmounted.abort();
  }, []);

  useEffect(() => {
    const unmounted = new AbortController();
    const load = async () => {
      const loaded = await loadExchangeRates(unmounted.signal);
      // Without loaded rates the subscription stays, so that a later call can try again.
      if (unmounted.signal.aborted || !loaded) return;
      setRates(loaded);
      stopRetrying();
    };
    // An app that was started on a bad connection would otherwise keep the built-in rates.
    const stopRetrying = mobileNetworkRuntime.subscribeForeground('currency:rates', load);
    // The subscription has to exist first, since a successful load ends it.
    void load();
    return () => {
      unmounted.abort();
      // After a successful load this is the second call, so ending the subscription twice must do
      // no harm.
      stopRetrying();
    };
  }, []);

  const setCurrency = useCallback((chosen: DisplayCurrencyCode) => {
    // Set before anything else, so that a stored choice still being read is ignored.
    hasChosen.current = true;
    showCurrency(chosen);
    void choice.write(chosen);
  }, []);

  // Keeps the same object until the currency or the rates change; otherwise each render would
  // update all users of the context.
  const value = useMemo(
    () => ({ currency, setCurrency, ...createMoneyFormatters(currency, rates) }),
    [currency, rates, setCurrency],
  );
  return <CurrencyContext.Provider value={value}>{children}</CurrencyContext.Provider>;
}

export function useCurrency(): CurrencyContextValue {
  const value = useContext(CurrencyContext);
  if (!value) throw new Error('useCurrency must be used within a CurrencyProvider');
  return value;
}
