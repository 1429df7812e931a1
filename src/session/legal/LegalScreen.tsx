import { Fragment } from 'react';

import type { LegalDocument } from '@/domain/legal/documents';
import { useI18n } from '@/i18n/I18nProvider';
import type { RootScreenProps } from '@/navigation/routes';
import { AppText } from '@/ui/content/AppText';
import { AppScreen } from '@/ui/layout/AppScreen';
import { Notice } from '@/ui/states/Notice';

import { documentStamp } from './documentText';
import { useApprovedDocument } from './useApprovedDocument';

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
      {typeof document === 'object' && <DocumentText document={document} />}
    </AppScreen>
  );
}

/** Renders the document as a single text, so that all of it can be selected and copied. */
function DocumentText({ document }: { document: LegalDocument }) {
  return (
    <AppText selectable>
      <AppText variant="h2">{`${document.title}\n`}</AppText>
      <AppText color="textSecondary" variant="caption">
        {documentStamp(document)}
      </AppText>
      {`\n\n${document.summary}`}
      {document.sections.map(({ heading, body }) => (
        <Fragment key={heading}>
          <AppText variant="h3">{`\n\n${heading}\n`}</AppText>
          {body}
        </Fragment>
      ))}
    </AppText>
  );
}
