/*
 * Shows a row for each legal document with its title, whether it is confirmed, and a button to
 * read it. Both pressable parts of a row open the same `AgreementModal`, whose confirmation goes
 * straight to `onAgree`. The confirmations live in the form's `agreements`, so a row changes only
 * once the parent passes new ones. The only state kept here is which document the sheet shows and
 * whether it is open.
 */
import { useState } from 'react';
import { Keyboard, View } from 'react-native';

import { LEGAL_POLICY_DOCUMENT_TYPES, type LegalDocumentType } from '@/domain/legal/legalPolicy';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { useTextRoom } from '@/ui/layout/useTextRoom';

import { AgreementModal } from '../legal/AgreementModal';
import { LEGAL_TITLES } from '../legal/documentText';
import type { AuthForm } from './model/authForm';

interface AgreementBoxProps {
  agreements: AuthForm['agreements'];
  onAgree: (type: LegalDocumentType, acceptedAt: string) => void;
  disabled: boolean;
}

/** Lists the documents that a user must accept to register; each opens in a sheet. */
export function AgreementBox({ agreements, onAgree, disabled }: AgreementBoxProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const room = useTextRoom(100);
  // One sheet serves all documents, and it needs a type even before the first one is opened.
  // Closing changes only `visible`, so the sheet keeps its document while it goes away.
  const [sheet, setSheet] = useState<{ type: LegalDocumentType; visible: boolean }>({
    type: 'terms',
    visible: false,
  });
  return (
    <View style={styles.box}>
      {LEGAL_POLICY_DOCUMENT_TYPES.map((type) => {
        const title = t(LEGAL_TITLES[type]);
        // A document without an entry in `agreements` counts as not confirmed.
        const isConfirmed = Boolean(agreements[type]);
        const caption = t(isConfirmed ? 'auth.agreementConfirmed' : 'auth.tapToConfirmAgreement');
        const open = () => {
          // Puts away a keyboard left open by the form's fields before the sheet appears.
          Keyboard.dismiss();
          setSheet({ type, visible: true });
        };
        return (
          <View key={type} style={styles.row}>
            <AppPressable disabled={disabled} onPress={open} style={[styles.document, room]}>
              <AppText color={isConfirmed ? 'success' : 'textPrimary'} variant="small">
                {isConfirmed ? `✓ ${title}` : title}
              </AppText>
              <AppText color="textSecondary" variant="caption">
                {caption}
              </AppText>
            </AppPressable>
            <AppPressable
              aria-label={`${t('auth.viewAndConfirmLegal')}: ${title}`}
              disabled={disabled}
              onPress={open}
            >
              <AppText color="primary" variant="small">
                {t('auth.viewAndConfirmLegal')}
              </AppText>
            </AppPressable>
          </View>
        );
      })}
      <AgreementModal
        onClose={() => setSheet({ ...sheet, visible: false })}
        onConfirm={onAgree}
        type={sheet.type}
        visible={sheet.visible}
      />
    </View>
  );
}

/**
 * The wrapping row lets the button move below the title when the two do not fit side by side.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  box: {
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space1,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
  },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing.space3,
  },
  document: { paddingVertical: spacing.space2 },
}));
