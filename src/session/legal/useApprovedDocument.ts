import { useEffect, useState } from 'react';

import type { LegalDocument } from '@/domain/legal/documents';
import type { LegalDocumentType } from '@/domain/legal/legalPolicy';
import { useI18n } from '@/i18n/I18nProvider';

import { getApprovedLegalDocument } from '../legalConsent';

/** Loads a legal document in the app's language, anew whenever it comes to be wanted. */
export function useApprovedDocument(
  type: LegalDocumentType,
  wanted = true,
): LegalDocument | 'loading' | 'unavailable' {
  const { locale } = useI18n();
  const subject = `${locale} ${type}`;
  const [loaded, setLoaded] = useState({ subject: '', document: null as LegalDocument | null });

  useEffect(() => {
    if (!wanted) return;
    let isCurrent = true;
    const show = (document: LegalDocument | null) => {
      if (isCurrent) setLoaded({ subject, document });
    };
    getApprovedLegalDocument(locale, type).then(show, () => show(null));
    return () => {
      isCurrent = false;
    };
  }, [locale, type, subject, wanted]);

  if (loaded.subject !== subject) return 'loading';
  return loaded.document ?? 'unavailable';
}
