/*
 * Draws the card that reminds the learner which lesson is under review: coach, time and resort. It
 * only reads the order passed to it.
 */
import { View } from 'react-native';

import { NO_VALUE } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Avatar } from '@/ui/content/Avatar';
import { Card } from '@/ui/content/Card';
import { createStyles } from '@/ui/createStyles';

import { Caption } from '../common/Caption';
import { lessonSlotsOf } from '../orderFacts';
import { formatDateTimeInTz } from '../orderFormat';
import type { OrderDetail } from '../orderTypes';

export function LessonSummary({ order }: { order: OrderDetail }) {
  const { locale } = useI18n();
  const styles = useStyles();
  // An empty coach ID falls back to the order ID for the avatar, and empty names show the
  // placeholder.
  const { coach, resort } = order;
  // Without slots, `first` is undefined, so its start is read with `?.`. Further slots are not
  // shown.
  const [first] = lessonSlotsOf(order);
  return (
    <Card style={styles.card}>
      <Avatar size={54} uri={coach.avatarUrl} userId={coach.userId || order.orderId} />
      <View style={styles.texts}>
        <AppText variant="h3">{coach.name || NO_VALUE}</AppText>
        <Caption>{formatDateTimeInTz(first?.start, locale, resort.timezone)}</Caption>
        <Caption>{resort.name || NO_VALUE}</Caption>
      </View>
    </Card>
  );
}

const useStyles = createStyles(() => ({
  card: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1 },
}));
