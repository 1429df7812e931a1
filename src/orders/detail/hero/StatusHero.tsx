import { View } from 'react-native';

import type { OrderDisplayState } from '@/domain/orderDisplayState';
import { useCurrency } from '@/i18n/CurrencyProvider';
import { useI18n } from '@/i18n/I18nProvider';
import { labelBeforeValue, labelled } from '@/i18n/labelled';
import { AppText } from '@/ui/content/AppText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';
import { surfaceColors, toneColors, useTheme } from '@/ui/theme';

import { Caption } from '../../common/Caption';
import { Panel } from '../../common/Panel';
import { SEVERITY_ICONS } from '../../common/severityIcons';
import { useOrderCopy } from '../../orderCopy';
import { getOrderDisplayTone } from '../../orderDisplayTone';
import type { OrderDetail } from '../../orderTypes';
import { Countdown } from './Countdown';
import { heroNotes } from './heroNotes';

/** A reported problem is shown on the same page. */
const WITHOUT_BUTTON: OrderDisplayState['primaryActionCode'][] = ['none', 'wait', 'view_dispute'];

interface StatusHeroProps {
  order: OrderDetail;
  state: OrderDisplayState;
  onRefresh: () => void;
}

/** Shows the status of the order, who has to act next, and the deadline. */
export function StatusHero({ order, state, onRefresh }: StatusHeroProps) {
  const { locale, t } = useI18n();
  const { formatCurrency } = useCurrency();
  const copy = useOrderCopy();
  const styles = useStyles();
  const { severity, nextActor, primaryActionCode: action } = state;
  const { border, text } = getOrderDisplayTone(severity);
  const hasAction = !WITHOUT_BUTTON.includes(action);
  // The text for the learner says "you", so coaches need a different one.
  const actorName =
    nextActor === 'student' && order.viewerRole === 'coach'
      ? t('messages.counterpartStudent')
      : copy.actorLabel(nextActor);
  const actor = nextActor === 'none' ? undefined : actorName;
  return (
    <Panel style={styles.hero} tone={severity}>
      <View style={styles.status}>
        <View style={[styles.disc, { backgroundColor: border }]}>
          <Icon color={text} name={SEVERITY_ICONS[severity]} size={26} />
        </View>
        <View aria-live="polite" style={styles.words}>
          <AppText role="heading" variant="h2">
            {copy.statusLabel(state.labelKey)}
          </AppText>
          <AppText style={styles.description} variant="small">
            {copy.statusDesc(state.descriptionKey)}
          </AppText>
          {order.refund?.reason ? (
            <AppText style={styles.description} variant="small">
              {labelled(locale, t('orders.detail.refundReasonLabel'), order.refund.reason)}
            </AppText>
          ) : null}
        </View>
      </View>
      {actor || hasAction ? (
        <View style={styles.pills}>
          {actor ? (
            <Pill icon="person-outline" label={t('orders.detail.nextStep')} value={actor} />
          ) : null}
          {hasAction ? (
            <Pill
              icon="arrow-forward-circle-outline"
              isAction
              label={t('orders.detail.suggestedAction')}
              value={t(`orders.suggested.${action}`)}
            />
          ) : null}
        </View>
      ) : null}
      {heroNotes(order, { t, locale, formatCurrency }).map((note) =>
        typeof note === 'string' ? (
          <Notice key={note} style={styles.hint} text={note} tone="neutral" />
        ) : (
          <Countdown key={note.label} {...note} onRefresh={onRefresh} />
        ),
      )}
    </Panel>
  );
}

interface PillProps {
  icon: IconName;
  label: string;
  value: string;
  isAction?: boolean;
}

function Pill({ icon, label, value, isAction = false }: PillProps) {
  const { locale } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.pill}>
      <Icon color={isAction ? colors.textLink : colors.textSecondary} name={icon} size={14} />
      <Caption style={styles.pillText}>
        {labelBeforeValue(locale, label)}
        <Caption color={isAction ? 'primary' : 'textPrimary'} style={styles.value}>
          {value}
        </Caption>
      </Caption>
    </View>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  hero: { gap: spacing.space3, padding: spacing.space4 },
  status: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  disc: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
  words: { flex: 1 },
  description: { color: toneColors.neutral.text },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  pill: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space1,
    borderRadius: radius.full,
    backgroundColor: surfaceColors.card,
  },
  pillText: { flexShrink: 1 },
  value: { fontWeight: '700' },
  hint: { borderRadius: radius.lg, backgroundColor: surfaceColors.card },
}));
