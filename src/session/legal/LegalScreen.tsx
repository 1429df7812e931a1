import { useI18n } from '@/i18n/I18nProvider';
import type { RootScreenProps } from '@/navigation/routes';
import { AppText } from '@/ui/content/AppText';
import { AppScreen } from '@/ui/layout/AppScreen';

import { documentText } from './documentText';
import { useApprovedDocument } from './useApprovedDocument';

/** One of the legal documents, as a page of its own. */
export function LegalScreen({ route }: Pick<RootScreenProps<'Legal'>, 'route'>) {
  const { t } = useI18n();
  const document = useApprovedDocument(route.params?.type ?? 'terms');
  return (
    <AppScreen>
      {document === 'loading' && <AppText>{t('common.loading')}</AppText>}
      {document === 'unavailable' && <AppText role="alert">{t('agreement.unavailable')}</AppText>}
      {typeof document === 'object' && <AppText selectable>{documentText(document)}</AppText>}
    </AppScreen>
  );
}
