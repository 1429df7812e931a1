/*
 * Shows the teaching styles as a grid of checkbox tiles. It keeps no selection itself: `chosen`
 * decides which tiles are checked, and a press only reports the style's key through `onToggle`, so
 * the parent decides what the press changes.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { ChoiceMark } from '@/ui/controls/ChoiceMark';
import { ChoiceTile } from '@/ui/controls/ChoiceTile';
import { createStyles } from '@/ui/createStyles';
import { toneColors, useTheme } from '@/ui/theme';

import { TEACHING_STYLES } from './teachingChoices';

/**
 * A press need not change `chosen`, since the parent may refuse it, for example to keep one style
 * selected.
 */
interface TeachingStyleGridProps {
  chosen: readonly string[];
  onToggle: (key: string) => void;
}

export function TeachingStyleGrid({ chosen, onToggle }: TeachingStyleGridProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.grid}>
      {TEACHING_STYLES.map(({ key, icon }) => {
        // Drives the checkbox state, the icon colour, the disc behind the icon and the mark, so
        // they change together. The title is looked up by key, so a new style also needs a text
        // under `coachLaunch.styleName.`.
        const checked = chosen.includes(key);
        return (
          <ChoiceTile
            key={key}
            checked={checked}
            onPress={() => onToggle(key)}
            role="checkbox"
            style={styles.card}
          >
            <View style={styles.top}>
              <View style={[styles.tile, checked && styles.filled]}>
                <Icon
                  color={checked ? colors.textOnPrimary : toneColors.info.text}
                  name={icon}
                  size={18}
                />
              </View>
              <ChoiceMark checked={checked} />
            </View>
            <AppText style={styles.title} variant="small">
              {t(`coachLaunch.styleName.${key}`)}
            </AppText>
          </ChoiceTile>
        );
      })}
    </View>
  );
}

/**
 * A basis of 40% puts two cards in a row, since a third would need 120%, and `flexGrow` shares out
 * the remaining width. `filled` must follow `tile` in the style array to replace its background.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  card: {
    flexGrow: 1,
    flexBasis: '40%',
    justifyContent: 'flex-start',
    gap: spacing.space2,
    paddingVertical: spacing.space3,
  },
  top: { flexDirection: 'row', justifyContent: 'space-between' },
  tile: { padding: 9, borderRadius: radius.full, backgroundColor: toneColors.info.bg },
  filled: { backgroundColor: colors.actionPrimary },
  title: { fontWeight: '600' },
}));
