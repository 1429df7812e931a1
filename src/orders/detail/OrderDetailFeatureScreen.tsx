import { getOrderDisplayState } from '@/domain/orderDisplayState';
import { AppScreen } from '@/ui/layout/AppScreen';
import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';

import { CardsPage } from '../common/CardsPage';
import { hasLessonsAhead, lessonSlotsOf } from '../orderFacts';
import { OrderActionController, type OrderMoves } from './actions/OrderActionController';
import { CoachPanel } from './cards/CoachPanel';
import { DisputeCard } from './cards/DisputeCard';
import { EarningsCard } from './cards/EarningsCard';
import { ContactCard, LessonCard, PolicyCard } from './cards/LessonCards';
import { PriceCard } from './cards/PriceCard';
import { RefundCard } from './cards/RefundCard';
import { RescheduleCard } from './cards/RescheduleCard';
import { OrderTimeline } from './hero/OrderTimeline';
import { StatusHero } from './hero/StatusHero';
import { useOrderDetail } from './useOrderDetail';

/** One order with all available actions, for its learner or its coach. */
export function OrderDetailFeatureScreen({ orderId, ...moves }: OrderMoves & { orderId: string }) {
  const { order, errorText, retry } = useOrderDetail(orderId);
  if (!order) {
    return errorText ? (
      <LoadFailure description={errorText} onRetry={retry} />
    ) : (
      <LoadingBlocks heights={[140, 80, 200]} />
    );
  }

  const state = getOrderDisplayState({
    ...order,
    status: order.orderStatus,
    lessonsRemain: hasLessonsAhead(lessonSlotsOf(order)),
  });
  const isCoach = order.viewerRole === 'coach';
  return (
    <AppScreen padded={false} scroll={false}>
      <CardsPage>
        <StatusHero onRefresh={retry} order={order} state={state} />
        <OrderTimeline state={state} />
        {isCoach ? <CoachPanel order={order} tone={state.severity} /> : null}
        <DisputeCard order={order} />
        <LessonCard order={order} />
        {isCoach ? <ContactCard canCall order={order} /> : null}
        <RescheduleCard order={order} />
        {isCoach ? <EarningsCard order={order} /> : <PriceCard order={order} />}
        <RefundCard order={order} />
        <PolicyCard order={order} />
        {isCoach ? null : <ContactCard order={order} />}
      </CardsPage>
      <OrderActionController moves={moves} onRefresh={retry} order={order} />
    </AppScreen>
  );
}
