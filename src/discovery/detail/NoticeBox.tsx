/*
 * Draws a tinted box with an icon beside an optional title and a text; the tone sets both the
 * background and the icon color.
 */
import { View } from 'react-native';

import { AppText } from '@/ui/AppText';
import { createStyles } from '@/ui/createStyles';
import { Icon, type IconName } from '@/ui/Icon';
import { surfaceColors, tintColors, useTheme } from '@/ui/theme';

interface NoticeBoxProps {
  icon: IconName;
  /**
   * Without a title, or with an empty one, only the text is shown.
   */
  title?: string;
  text: string;
  /**
   * The tone is also the name of a style below, so a new tone needs a style with the same name.
   */
  tone?: 'good' | 'plain';
}

/** Something about the coach that a learner should not overlook. */
export function NoticeBox({ icon, title, text, tone = 'plain' }: NoticeBoxProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={[styles.box, styles[tone]]}>
      <Icon color={tone === 'good' ? colors.success : colors.textLink} name={icon} size={22} />
      <View style={styles.texts}>
        {title ? <AppText variant="h3">{title}</AppText> : null}
        <AppText color="textSecondary" variant="caption">
          {text}
        </AppText>
      </View>
    </View>
  );
}

/**
 * The flex of 1 limits the texts to the width left beside the icon, so long ones wrap inside the
 * box.
 */
const useStyles = createStyles(({ radius, spacing }) => ({
  box: {
    flexDirection: 'row',
    gap: spacing.space3,
    padding: spacing.space3,
    borderRadius: radius.md,
  },
  plain: { backgroundColor: surfaceColors.selected },
  good: { backgroundColor: tintColors.good },
  texts: { flex: 1, gap: 2 },
}));
