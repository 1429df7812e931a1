/*
 * Offers the save and share actions in two forms with the same props: round icons that lie over
 * pictures, and labelled buttons for a card without them. Neither form keeps state. The parent
 * says whether the coach is saved and whether saving is under way, and the heart, its colour and
 * the disabled state follow from that.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, useTheme } from '@/ui/theme';

export interface SaveAndShareProps {
  saved: boolean;
  /**
   * Disables the save action, so a second press cannot start another save meanwhile; sharing stays
   * available.
   */
  saving: boolean;
  onSave: () => void;
  onShare: () => void;
}

/**
 * Shared by both forms, so that they show the same heart for the same state.
 */
const heart = (saved: boolean) => (saved ? 'heart' : 'heart-outline');

/** The save and share buttons as icons above the coach's pictures. */
export function SaveAndShareGlyphs({ saved, saving, onSave, onShare }: SaveAndShareProps) {
  // The label stays the same when the coach is saved; `aria-selected` and the filled, coloured
  // heart carry the state. The extra touch margin of 6 on each side makes a 40-point button 52
  // points wide to the finger.
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.glyphs}>
      <IconButton
        aria-selected={saved}
        color={saved ? colors.danger : colors.textPrimary}
        disabled={saving}
        hitSlop={6}
        icon={heart(saved)}
        label={t('search.saveCoach')}
        onPress={onSave}
        style={styles.glyph}
      />
      <IconButton
        hitSlop={6}
        icon="share-outline"
        label={t('search.detailShareCoach')}
        onPress={onShare}
        style={styles.glyph}
      />
    </View>
  );
}

/** The same buttons with labels, for a coach without pictures. */
export function SaveAndShareButtons({ saved, saving, onSave, onShare }: SaveAndShareProps) {
  // Here the visible label changes with the state, so the buttons need no separate
  // `aria-selected`.
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.buttons}>
      <TextAction
        color={saved ? colors.danger : colors.textLink}
        disabled={saving}
        icon={heart(saved)}
        label={t(saved ? 'search.detailSavedCoach' : 'search.saveCoach')}
        onPress={onSave}
      />
      <TextAction
        color={colors.textLink}
        icon="share-outline"
        label={t('search.detailShareCoach')}
        onPress={onShare}
      />
    </View>
  );
}

interface TextActionProps {
  icon: IconName;
  color: string;
  label: string;
  /**
   * Left out for sharing, which is never blocked here.
   */
  disabled?: boolean;
  onPress: () => void;
}

function TextAction({ icon, color, label, disabled, onPress }: TextActionProps) {
  const styles = useStyles();
  return (
    <AppPressable disabled={disabled} onPress={onPress} style={styles.button}>
      <Icon color={color} name={icon} size={18} />
      <AppText style={styles.buttonText} variant="small">
        {label}
      </AppText>
    </AppPressable>
  );
}

/**
 * The icons are positioned absolutely and so need the carousel's wrapper as their parent. They
 * have a card surface and a shadow to stand out from any picture, while the labelled buttons wrap
 * onto a second line when space is short.
 */
const useStyles = createStyles(({ colors, radius, shadows, spacing }) => ({
  glyphs: {
    position: 'absolute',
    top: spacing.space3,
    right: spacing.space3,
    flexDirection: 'row',
    gap: spacing.space3,
  },
  glyph: { width: 40, height: 40, backgroundColor: surfaceColors.card, ...shadows.md },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    paddingHorizontal: spacing.space4,
    borderRadius: radius.full,
    backgroundColor: colors.pageBackground,
  },
  buttonText: { fontWeight: '600' },
}));
