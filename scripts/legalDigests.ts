// Writes the digests of the legal documents to `src/domain/legal`. Run this after every change of a
// document or of the operator's details, and then publish the new digests as the server's policy
// manifest.
import { createHash } from 'node:crypto';
import { writeFileSync } from 'node:fs';
import path from 'node:path';

import { getLegalDocument, legalPlainText } from '../src/domain/legal/documents';
import { LEGAL_LOCALES, LEGAL_POLICY_DOCUMENT_TYPES } from '../src/domain/legal/legalPolicy';

const digests = Object.fromEntries(
  LEGAL_LOCALES.map((locale) => [
    locale,
    Object.fromEntries(
      LEGAL_POLICY_DOCUMENT_TYPES.map((type) => {
        const text = legalPlainText(getLegalDocument(locale, type));
        return [type, createHash('sha256').update(text).digest('hex')];
      }),
    ),
  ]),
);

writeFileSync(
  path.join(__dirname, '../src/domain/legal/contentDigests.json'),
  `${JSON.stringify(digests, null, 2)}\n`,
);
