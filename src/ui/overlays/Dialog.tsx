/*
 * Shows a title, an optional message and a column of buttons in a panel at the centre of the
 * screen. It keeps no open state: it is visible for as long as it is rendered, and its callbacks
 * only report what was pressed, so the parent must remove it. The number of buttons decides
 * whether it looks like a question or a menu.
 */
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';

import { AppText } from '../content/AppText';
import { AppButton } from '../controls/AppButton';
import { createStyles } from '../createStyles';
import { surfaceColors } from '../theme';
import { AppModal } from './AppModal';

interface DialogButton {
  label: string;
  style?: 'default' | 'destructive' | undefined;
  onPress: () => void;
}

export interface DialogProps {
  title: string;
  message?: string | undefined;
  /**
   * When empty, a single button takes its place, labelled `cancelLabel` or else the translated
   * "close", and calls `onCancel`. With buttons but no `cancelLabel` there is no cancel button,
   * and only the backdrop and the back action cancel.
   */
  buttons: readonly DialogButton[];
  cancelLabel?: string | undefined;
  /** Called by the cancel button, the system's back action and the backdrop. */
  onCancel: () => void;
}

/** With more buttons than this the dialog is a menu, and none of them is emphasized. */
const MAX_BUTTONS_WITH_PRIMARY = 2;

export function Dialog({ title, message, buttons, cancelLabel, onCancel }: DialogProps) {
  const { t } = useI18n();
  const styles = useStyles();
  // Chooses the props for one button. For a destructive button followed by a default one it gives
  // "danger" and then the soft secondary look. With four buttons all are soft, and a destructive
  // one differs only in the colour of its label.
  const look = (style: DialogButton['style'], index: number) => {
    const isMenu = buttons.length > MAX_BUTTONS_WITH_PRIMARY;
    const isDestructive = style === 'destructive';
    // Tested before the position, so that a destructive button in first place is not drawn as the
    // ordinary main button.
    if (isDestructive && !isMenu) return { variant: 'danger' } as const;
    // No props at all leave the button with the default look of `AppButton`.
    if (index === 0 && !isMenu) return {};
    const labelColor = isDestructive ? 'danger' : undefined;
    return { variant: 'secondary', style: styles.soft, labelColor } as const;
  };
  // The backdrop comes after the panel in the tree and fills the window, so the panel needs its
  // `zIndex` to stay in front and receive presses.
  return (
    <AppModal animationType="fade" aria-label={title} onRequestClose={onCancel} transparent>
      <View style={styles.window}>
        <View style={styles.panel} tabIndex={-1}>
          <ScrollView contentContainerStyle={styles.texts} style={styles.body}>
            <AppText role="heading" style={styles.text} variant="h2">
              {title}
            </AppText>
            {message ? (
              <AppText color="textSecondary" selectable style={styles.text}>
                {message}
              </AppText>
            ) : null}
          </ScrollView>
          <View style={styles.buttons}>
            {buttons.map(({ label, style, onPress }, index) => (
              <AppButton key={index} label={label} onPress={onPress} {...look(style, index)} />
            ))}
            {buttons.length === 0 ? (
              <AppButton label={cancelLabel ?? t('common.close')} onPress={onCancel} />
            ) : null}
            {buttons.length > 0 && cancelLabel ? (
              <AppButton
                label={cancelLabel}
                onPress={onCancel}
                style={styles.quiet}
                variant="secondary"
              />
            ) : null}
          </View>
        </View>
        <Pressable accessible={false} onPress={onCancel} style={styles.scrim} tabIndex={-1} />
      </View>
    </AppModal>
  );
}

/**
 * `flexShrink` on the panel and the body lets a long message scroll while the buttons stay
 * visible. The negative margin of `quiet` takes `space3` off the panel's padding below the cancel
 * button.
 */
const useStyles = createStyles(({ colors, radius, shadows, spacing }) => ({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.space5 },
  scrim: { ...StyleSheet.absoluteFill, backgroundColor: surfaceColors.scrim },
  panel: {
    zIndex: 1,
    flexShrink: 1,
    width: '100%',
    maxWidth: 360,
    gap: spacing.space5,
    padding: spacing.space5,
    borderRadius: radius.lg * 2,
    backgroundColor: surfaceColors.card,
    ...shadows.lg,
  },
  body: { flexGrow: 0, flexShrink: 1 },
  texts: { gap: spacing.space2 },
  text: { textAlign: 'center' },
  buttons: { gap: spacing.space2 },
  soft: { borderWidth: 0, backgroundColor: colors.pageBackground },
  quiet: { borderWidth: 0, marginBottom: -spacing.space3 },
}));
