import { useI18n } from '@/i18n/I18nProvider';
import type { RootScreenProps } from '@/navigation/routes';
import { AppText } from '@/ui/content/AppText';
import { AppScreen } from '@/ui/layout/AppScreen';
import { Notice } from '@/ui/states/Notice';

import { documentText } from './documentText';
import { useApprovedDocument } from './useApprovedDocument';

/** One of the legal documents, as a page of its own. */
export function LegalScreen({ route }: Pick<RootScreenProps<'Legal'>, 'route'>) {
  const { t } = useI18n();
  const { document, retry } = useApprovedDocument(route.params?.type ?? 'terms');
  return (
    <AppScreen>
      {document === 'loading' && <AppText>{t('common.loading')}</AppText>}
      {document === 'unavailable' && (
        <Notice
          action={{ label: t('common.retry'), onPress: retry }}
          text={t('agreement.unavailable')}
          tone="danger"
        />
      )}
      {typeof document === 'object' && <AppText selectable>{documentText(document)}</AppText>}
    </AppScreen>
  );
}
