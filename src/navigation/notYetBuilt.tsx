// Everything that the app still lacks, in one place: the screens that show the view below, and
// services that answer for what is to come. What gets built leaves this file.
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { AppScreen } from '@/ui/layout/AppScreen';
import { EmptyState } from '@/ui/states/EmptyState';

const TEXTS: Record<Locale, { title: string; body: string; back: string }> = {
  en: {
    title: 'Not available yet',
    body: 'We are still working on this page.',
    back: 'Go back',
  },
  'zh-CN': { title: '暂未开放', body: '这个页面还在开发中。', back: '返回' },
  'zh-TW': { title: '尚未開放', body: '這個頁面還在開發中。', back: '返回' },
};

/** What a page can offer already takes the place of the way back. */
function NotYetAvailablePage({ children }: { children?: ReactNode }) {
  const { locale } = useI18n();
  const navigation = useNavigation();
  const { title, body, back } = TEXTS[locale];
  const canGoBack = !children && navigation.canGoBack();
  return (
    <AppScreen style={{ alignItems: 'center', justifyContent: 'center' }}>
      <EmptyState
        title={title}
        description={body}
        actionLabel={back}
        onAction={canGoBack ? () => navigation.goBack() : undefined}
      />
      {children}
    </AppScreen>
  );
}

/** Takes whatever the screen that it stands for will take. */
function NotYetAvailable(_inputs: Readonly<Record<string, unknown>>) {
  return <NotYetAvailablePage />;
}

export {
  NotYetAvailablePage as AccountDashboardPage,
  NotYetAvailable as AboutTarnovaScreen,
  NotYetAvailable as AccountDeletionScreen,
  NotYetAvailable as CurrencyScreen,
  NotYetAvailable as EditProfileScreen,
  NotYetAvailable as InviteScreen,
  NotYetAvailable as LanguageScreen,
  NotYetAvailable as LegalHubScreen,
  NotYetAvailable as NotificationDetailScreen,
  NotYetAvailable as PointsScreen,
};
