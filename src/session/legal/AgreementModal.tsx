/*
 * Lets the user accept a legal document in a bottom sheet. The outer component counts the openings
 * and puts that number into the key of the inner one, which holds the state of the form. There,
 * control passes through a chain: the document loads, scrolling to its end enables the check box,
 * the tick enables the confirm button, and confirming reports the type and time before the sheet
 * closes.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';

import type { LegalDocumentType } from '@/domain/legal/legalPolicy';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { CheckRow } from '@/ui/controls/CheckRow';
import { createStyles } from '@/ui/createStyles';
import { KEYBOARD_SCROLLING } from '@/ui/lists/keyboardScrolling';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { Notice } from '@/ui/states/Notice';

import { documentStamp, LEGAL_TITLES } from './documentText';
import { useApprovedDocument } from './useApprovedDocument';
import { useReadToEnd } from './useReadToEnd';

interface AgreementModalProps {
  /**
   * A change from false to true counts as a new opening and starts the form afresh.
   */
  visible: boolean;
  type: LegalDocumentType;
  /**
   * Called on cancelling and also after onConfirm. The owner must then set visible to false, as
   * the sheet does not hide itself.
   */
  onClose: () => void;
  /** Called when the user accepts, with the time in ISO 8601 and UTC. */
  onConfirm: (type: LegalDocumentType, acceptedAt: string) => void;
}

/** A sheet in which the user reads one legal document to its end and accepts it. */
export function AgreementModal(props: AgreementModalProps) {
  const { visible, type } = props;
  // Part of the key below: after a change of language the user has to read and tick again, since
  // the text is a different one.
  const { locale } = useI18n();
  // Starting closed, the state goes from number 0 to 1 on opening, stays 1 on closing and becomes
  // 2 on the next opening.
  const [opening, setOpening] = useState({ visible, number: 0 });
  // Setting state while rendering makes React render again at once, before the child appears with
  // an outdated key. The condition ends the repetition, because the state then equals the prop.
  if (visible !== opening.visible) {
    setOpening({ visible, number: opening.number + Number(visible) });
  }
  // The key resets the form at each opening, but not on closing, while the sheet is still visible.
  return <Agreement key={`${opening.number} ${locale} ${type}`} {...props} />;
}

function Agreement({ visible, type, onClose, onConfirm }: AgreementModalProps) {
  const { t } = useI18n();
  const styles = useStyles();
  // Either the document or one of the strings "loading" and "unavailable"; each has its own branch
  // in the frame below.
  const { document: loaded, retry } = useApprovedDocument(type, visible);
  // Null in both string states, which hides the text and the hint and makes the title fall back to
  // a translated one. The name shadows the browser's global of the same name.
  const document = typeof loaded === 'object' ? loaded : null;
  const { reachedEnd, scrollProps } = useReadToEnd();
  // The confirm button depends on this alone. That is enough because the box can't be ticked
  // before reachedEnd is true.
  const [ticked, setTicked] = useState(false);

  // The time is that of the press, by the device's clock. The owner hears of the acceptance first
  // and of the closing second, so it can tell this from a cancellation.
  const confirm = () => {
    onConfirm(type, new Date().toISOString());
    onClose();
  };

  // The scroll view in the frame carries scrollProps, so its position decides when the end is
  // reached. Headings serve as React keys, so they must be unique within a document.
  return (
    <BottomSheet
      closeLabel={t('common.close')}
      dismissOnScrim={false}
      footer={
        <>
          <AppButton label={t('common.cancel')} onPress={onClose} variant="secondary" />
          <AppButton disabled={!ticked} label={t('agreement.confirm')} onPress={confirm} />
        </>
      }
      footerDirection="row"
      maxHeightShare={0.96}
      onClose={onClose}
      scroll={false}
      // The blank reserves the line, so that the layout does not shift when the document arrives.
      subtitle={document ? documentStamp(document) : ' '}
      title={document?.title ?? t(LEGAL_TITLES[type])}
      visible={visible}
    >
      <View style={styles.content}>
        <View style={styles.frame}>
          {loaded === 'loading' && <AppText style={styles.text}>{t('common.loading')}</AppText>}
          {loaded === 'unavailable' && (
            <Notice
              action={{ label: t('common.retry'), onPress: retry }}
              style={styles.failure}
              text={t('agreement.unavailable')}
              tone="danger"
            />
          )}
          {document && (
            <ScrollView
              {...KEYBOARD_SCROLLING}
              {...scrollProps}
              contentContainerStyle={styles.text}
            >
              <AppText style={styles.summary} variant="small">
                {document.summary}
              </AppText>
              {document.sections.map(({ heading, body }) => (
                <View key={heading}>
                  <AppText variant="h3">{heading}</AppText>
                  <AppText variant="small">{body}</AppText>
                </View>
              ))}
            </ScrollView>
          )}
        </View>
        <View style={styles.hint}>
          {document && !reachedEnd && (
            <AppText color="textSecondary" variant="caption">
              {t('agreement.scrollToContinue')}
            </AppText>
          )}
        </View>
        <CheckRow
          checked={ticked}
          disabled={!reachedEnd}
          label={t('agreement.iHaveRead')}
          onChange={setTicked}
        />
      </View>
    </BottomSheet>
  );
}

/**
 * The frame is 380 high but may shrink on a low screen. The hint keeps the height of one caption
 * line after its text disappears, so the check box does not move just as the user reaches for it.
 */
const useStyles = createStyles(({ colors, radius, spacing, typography }) => ({
  content: { flexShrink: 1, gap: spacing.space1 },
  frame: {
    flexShrink: 1,
    height: 380,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
  },
  text: { gap: spacing.space3, padding: spacing.space3 },
  failure: { margin: spacing.space3 },
  summary: { fontWeight: '700' },
  hint: { minHeight: typography.caption.lineHeight },
}));
