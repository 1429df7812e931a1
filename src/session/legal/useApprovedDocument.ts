import { useEffect, useId, useReducer, useState } from 'react';

import type { LegalDocument } from '@/domain/legal/documents';
import type { LegalDocumentType } from '@/domain/legal/legalPolicy';
import { useI18n } from '@/i18n/I18nProvider';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { getApprovedLegalDocument } from '../legalConsent';

/** Loads a legal document in the app's language, anew when it is wanted or the connection is back. */
export function useApprovedDocument(
  type: LegalDocumentType,
  wanted = true,
): { document: LegalDocument | 'loading' | 'unavailable'; retry: () => void } {
  const { locale } = useI18n();
  const [attempt, retry] = useReducer((count: number) => count + 1, 0);
  const subject = `${locale} ${type} ${attempt}`;
  const [loaded, setLoaded] = useState<{ subject: string; document: LegalDocument | null }>();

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

  const document = loaded?.subject === subject ? (loaded.document ?? 'unavailable') : 'loading';
  const key = `legal:document:${useId()}`;
  const isMissed = wanted && document === 'unavailable';
  useEffect(
    () => (isMissed ? mobileNetworkRuntime.subscribeForeground(key, () => retry()) : undefined),
    [isMissed, key],
  );
  return { document, retry };
}
