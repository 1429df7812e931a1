import { useCallback } from 'react';

import type { LegalDocument } from '@/domain/legal/documents';
import type { LegalDocumentType } from '@/domain/legal/legalPolicy';
import { useI18n } from '@/i18n/I18nProvider';
import { useRecord } from '@/navigation/useRecord';
import type { LoadResult } from '@/runtime/RecordLoader';

import { getApprovedLegalDocument } from '../legalConsent';

export function useApprovedDocument(
  type: LegalDocumentType,
  wanted = true,
): { document: LegalDocument | 'loading' | 'unavailable'; retry: () => void } {
  const { locale } = useI18n();
  const load = useCallback(async (): Promise<LoadResult<LegalDocument | undefined, unknown>> => {
    if (!wanted) return { ok: true, data: undefined };
    try {
      const document = await getApprovedLegalDocument(locale, type);
      return document ? { ok: true, data: document } : { ok: false, error: 'unavailable' };
    } catch (error) {
      return { ok: false, error };
    }
  }, [locale, type, wanted]);
  const { data, error, retry } = useRecord(`legal:${locale}:${type}`, load, { once: true });
  return { document: data ?? (error ? 'unavailable' : 'loading'), retry };
}
