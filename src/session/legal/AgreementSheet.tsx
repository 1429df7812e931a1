/*
 * Asks the user to accept a legal document in a bottom sheet with a check box and two buttons. The
 * exported component only tracks openings and remounts the inner one for each, so that no tick or
 * reading progress survives from the last time. In the inner one, reachedEnd unlocks the check box
 * and the tick unlocks the confirm button. Confirming passes the type and the time to the owner,
 * which is then asked to close the sheet.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';

import type { LegalDocumentType } from '@/domain/legal/legalPolicy';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { KEYBOARD_SCROLLING } from '@/ui/lists/keyboardScrolling';
import { BottomSheet } from '@/ui/overlays/BottomSheet';

import { documentStamp, LEGAL_TITLES } from './documentText';
import { useApprovedDocument } from './useApprovedDocument';
import { useReadToEnd } from './useReadToEnd';

interface AgreementModalProps {
  /**
   * Controlled by the owner; the sheet only compares it with the last value to notice an opening.
   */
  visible: boolean;
  /**
   * Also part of the key, so switching to another type discards the tick given for the previous
   * one.
   */
  type: LegalDocumentType;
  /**
   * Runs after a confirmation as well as on cancelling, so it must not be taken as a refusal.
   */
  onClose: () => void;
  /** Told when the user accepted: an ISO 8601 time in UTC. */
  onConfirm: (type: LegalDocumentType, acceptedAt: string) => void;
}

/** A sheet in which the user reads one legal document to its end and accepts it. */
export function AgreementModal(props: AgreementModalProps) {
  const { visible, type } = props;
  // A change of language changes the key too, so a tick never carries over to a text in another
  // language.
  const { locale } = useI18n();
  // Keeps the last seen value of visible next to the counter. A sheet that is mounted open starts
  // at number 0 and needs no increase, because its form is new anyway.
  const [opening, setOpening] = useState({ visible, number: 0 });
  // Compared during rendering and not in an effect, so the old form is not shown for a moment on
  // reopening. Once the state has caught up with the prop, the condition is false and rendering
  // settles.
  if (visible !== opening.visible) {
    // Number(visible) is 1 on opening and 0 on closing, so only an opening changes the key: 0, 1,
    // 1, 2 over open, close and open again.
    setOpening({ visible, number: opening.number + Number(visible) });
  }
  // While it closes, the sheet keeps what it showed; whoever opens it again starts over.
  return <Agreement key={`${opening.number} ${locale} ${type}`} {...props} />;
}

/**
 * All state in here lasts for one opening, because the key from above remounts it.
 */
function Agreement({ visible, type, onClose, onConfirm }: AgreementModalProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const loaded = useApprovedDocument(type, visible);
  const document = typeof loaded === 'object' ? loaded : null;
  // The scroll view must receive scrollProps, as these feed the measurement behind reachedEnd.
  const { reachedEnd, scrollProps } = useReadToEnd();
  // Can be taken back: a second press on the box clears it and disables the confirm button again.
  const [ticked, setTicked] = useState(false);

  const confirm = () => {
    // toISOString gives UTC whatever the time zone of the device. This call comes before onClose,
    // so if it throws, the sheet is not closed.
    onConfirm(type, new Date().toISOString());
    onClose();
  };

  // The check box is built from a pressable, so its role and aria-checked have to be set by hand
  // for screen readers. Until the end is reached it is both disabled and dimmed; the style alone
  // would not stop a press.
  return (
    <BottomSheet
      closeLabel={t('common.close')}
      dismissOnScrim={false}
      footer={
        <>
          <AppButton
            label={t('common.cancel')}
            onPress={onClose}
            style={styles.button}
            variant="secondary"
          />
          <AppButton
            disabled={!ticked}
            label={t('agreement.confirm')}
            onPress={confirm}
            style={styles.button}
          />
        </>
      }
      maxHeightShare={0.88}
      onClose={onClose}
      scroll={false}
      // The blank keeps the line free, so that nothing moves when the document arrives.
      subtitle={document ? documentStamp(document) : ' '}
      title={document?.title ?? t(LEGAL_TITLES[type])}
      visible={visible}
    >
      <View style={styles.content}>
        <View style={styles.frame}>
          {loaded === 'loading' && <AppText style={styles.text}>{t('common.loading')}</AppText>}
          {loaded === 'unavailable' && (
            <AppText role="alert" style={styles.text}>
              {t('agreement.unavailable')}
            </AppText>
          )}
          {document && (
            <ScrollView
              {...KEYBOARD_SCROLLING}
              {...scrollProps}
              contentContainerStyle={styles.text}
            >
              <AppText style={styles.summary}>{document.summary}</AppText>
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
            <AppText color="textSecondary" variant="small">
              {t('agreement.scrollToContinue')}
            </AppText>
          )}
        </View>
        <AppPressable
          aria-checked={ticked}
          disabled={!reachedEnd}
          onPress={() => setTicked(!ticked)}
          role="checkbox"
          style={[styles.choice, !reachedEnd && styles.dimmed]}
        >
          <View style={[styles.box, ticked && styles.boxTicked]}>
            {ticked && <AppText style={styles.tick}>✓</AppText>}
          </View>
          <AppText style={styles.choiceLabel}>{t('agreement.iHaveRead')}</AppText>
        </AppPressable>
      </View>
    </BottomSheet>
  );
}

/**
 * The box is 24 wide and high including its border of 2 on each side, which leaves 20 for the tick
 * with its line height of 18. The height of the hint comes from the "small" typography because its
 * text uses that variant; the two must change together, or the row below will shift when the hint
 * disappears. The label takes the remaining width, so a long one wraps beside the box.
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
  summary: { fontWeight: '700' },
  hint: { minHeight: typography.small.lineHeight },
  choice: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  dimmed: { opacity: 0.45 },
  box: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: colors.controlBoundary,
    borderRadius: radius.sm,
  },
  boxTicked: { borderColor: colors.actionPrimary, backgroundColor: colors.actionPrimary },
  tick: { color: colors.textOnPrimary, fontSize: 14, fontWeight: '800', lineHeight: 18 },
  choiceLabel: { flex: 1 },
  button: { flex: 1 },
}));
