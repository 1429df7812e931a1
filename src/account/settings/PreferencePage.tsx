/*
 * Draws a list of options as a radio group, with an introduction above and a footnote below. The
 * page stores nothing: the caller passes the current code, a press goes straight to `onChoose`,
 * and the mark moves when the caller passes a new `current`.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import type { IconName } from '@/ui/content/Icon';
import { OptionRow } from '@/ui/controls/OptionRow';
import { createStyles } from '@/ui/createStyles';

import { AccountScreen } from '../AccountScreen';

interface PreferencePageProps<Code> {
  /**
   * Also forms translation keys. For `currency` these are `currency.label` and
   * `navigation.currency.` with `description`, `current` and `switchTo`, so a further subject
   * needs all four texts.
   */
  subject: 'language' | 'currency';
  icon: IconName;
  /**
   * Shown in this order. The codes must be unique, because each is the React key of its row.
   */
  codes: readonly Code[];
  /**
   * If this is not among `codes`, no option is marked and each one has the `switchTo` text.
   */
  current: Code;
  nameOf: (code: Code) => string;
  footnote: string;
  onChoose: (code: Code) => void;
}

/** A page on which the user selects one of several options. The selection applies immediately. */
export function PreferencePage<Code extends string>(props: PreferencePageProps<Code>) {
  const { subject, icon, codes, current, nameOf, footnote, onChoose } = props;
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <AccountScreen introduction={t(`navigation.${subject}.description`)}>
      <Card aria-label={t(`${subject}.label`)} role="radiogroup" style={styles.card}>
        {codes.map((code) => (
          <OptionRow
            key={code}
            active={code === current}
            description={t(`navigation.${subject}.${code === current ? 'current' : 'switchTo'}`)}
            icon={icon}
            label={nameOf(code)}
            onPress={() => onChoose(code)}
          />
        ))}
      </Card>
      <AppText color="textSecondary" variant="caption">
        {footnote}
      </AppText>
    </AccountScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  card: { gap: spacing.space2, padding: spacing.space3 },
}));
