/*
 * Renders components and hooks for tests inside the theme, text, toast and dialog providers. Both
 * entry points give the testing library a wrapper from `providers`, which fixes the locale for
 * that render. Importing the module also raises the async timeout for the whole test file.
 */
import { configure, render, renderHook } from '@testing-library/react-native';
import type { ReactElement, ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { I18nContext, type I18nContextValue } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { DialogProvider } from '@/ui/overlays/DialogProvider';
import { ToastProvider } from '@/ui/overlays/ToastProvider';
import { ThemeProvider } from '@/ui/theme';

import { translateTo } from './testTexts';

// A busy machine may need long to compile code that a test imports dynamically.
configure({ asyncUtilTimeout: 30_000 });

/**
 * `SafeAreaProvider` holds its children back until it knows the measures, which a device reports
 * later. Giving them here lets the first render show the content.
 */
const PHONE = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 24, right: 0, bottom: 16, left: 0 },
};

function i18nFor(locale: Locale): I18nContextValue {
  return {
    locale,
    ready: true,
    loadError: false,
    // Does nothing, so the locale stays the same even when a component asks for another.
    setLocale: () => undefined,
    retryLoad: () => undefined,
    t: translateTo(locale),
  };
}

function providers(locale: Locale) {
  // Created outside the component, so that the context value stays the same object when the
  // wrapper renders again and its readers are not rendered for nothing.
  const i18n = i18nFor(locale);
  return function Providers({ children }: { children: ReactNode }) {
    return (
      <SafeAreaProvider initialMetrics={PHONE}>
        <ThemeProvider>
          <I18nContext.Provider value={i18n}>
            <ToastProvider>
              <DialogProvider>{children}</DialogProvider>
            </ToastProvider>
          </I18nContext.Provider>
        </ThemeProvider>
      </SafeAreaProvider>
    );
  };
}

/** Renders a component inside the app's providers, with the texts already loaded. */
export function renderWithProviders(element: ReactElement, { locale = 'en' as Locale } = {}) {
  return render(element, { wrapper: providers(locale) });
}

export function renderHookWithProviders<Result>(hook: () => Result) {
  return renderHook(hook, { wrapper: providers('en') });
}
