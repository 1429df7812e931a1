/*
 * Draws a pressable card for the booking that is selected in the thread. It joins the order
 * number, a short date and the status into one line below a title row. The card holds no state:
 * the context and the press handler come from its parent.
 */
import { View } from 'react-native';

import { getOrderDisplayState } from '@/domain/orderDisplayState';
import { dotted } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, useTheme } from '@/ui/theme';

import type { MessageOrderContext, ThreadRole } from '../../messageTypes';
import { shortDate } from '../orderContexts';

interface SelectedBookingCardProps {
  context: MessageOrderContext;
  viewerRole: ThreadRole;
  onPress: () => void;
}

/**
 * The whole card is one press target. The link text and the chevron inside it have no handlers of
 * their own.
 */
export function SelectedBookingCard({ context, viewerRole, onPress }: SelectedBookingCardProps) {
  const { locale, t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { orderNo, status } = context;
  // The viewer's role goes into the lookup together with the status. Without a status nothing is
  // translated, and the empty value goes to dotted as it is.
  const statusText =
    status && t(`orders.status.${getOrderDisplayState({ status, viewerRole }).labelKey}`);
  return (
    <AppPressable onPress={onPress} style={styles.card}>
      <Icon color={colors.textLink} name="snow-outline" />
      <View style={styles.texts}>
        <View style={styles.top}>
          <AppText numberOfLines={1} style={styles.title} variant="small">
            {t('messages.selectedOrder')}
          </AppText>
          <AppText color="primary" style={styles.link} variant="caption">
            {t('messages.viewOrder')}
          </AppText>
          <Icon color={colors.textLink} name="chevron-forward" size={16} />
        </View>
        <AppText variant="caption">
          {dotted(orderNo, shortDate(context, locale), statusText)}
        </AppText>
      </View>
    </AppPressable>
  );
}

/**
 * The title takes the free width of its row, which pushes the link and the chevron to the right
 * edge and cuts a long title to one line.
 */
const useStyles = createStyles(({ radius, spacing }) => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space2,
    borderRadius: radius.md,
    backgroundColor: surfaceColors.selected,
  },
  texts: { flex: 1 },
  top: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontWeight: '600' },
  link: { fontWeight: '600' },
}));
