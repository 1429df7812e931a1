/*
 * Builds the grid of tools from translated labels, icons and navigation actions, leaving out tools
 * that the coach cannot use yet.
 */
import { useI18n } from '@/i18n/I18nProvider';
import type { IconName } from '@/ui/content/Icon';

import { ToolGrid } from '../../common/ToolGrid';
import { isReady, type LaunchBootstrap } from '../../launchBootstrapApi';
import type { HubActions } from './hubActions';

type Page = 'profile' | 'availability' | 'pricing' | 'orders' | 'reviews';

interface HubQuickActionsProps {
  bootstrap: LaunchBootstrap;
  actions: HubActions;
}

export function HubQuickActions({ bootstrap, actions }: HubQuickActionsProps) {
  const { t } = useI18n();
  const { availabilityBatch, pricing } = bootstrap.featureFlags;
  // Returns a list of one tool or none, so spreading the results below skips a tool that is not
  // offered.
  const tool = (page: Page, icon: IconName, onPress: () => void, offered = true) =>
    offered ? [{ label: t(`navigation.coach.${page}`), icon, onPress }] : [];
  // The feature flag alone is not enough: times wait until pricing is ready, and prices wait until
  // the resort is ready.
  const mayOpenTimes = availabilityBatch && isReady(bootstrap, 'pricing');
  const maySetPrices = pricing && isReady(bootstrap, 'resort');
  return (
    <ToolGrid
      tools={[
        ...tool('profile', 'person-circle-outline', actions.openProfile),
        ...tool('availability', 'calendar-outline', actions.openAvailability, mayOpenTimes),
        ...tool('pricing', 'pricetag-outline', actions.openPricing, maySetPrices),
        ...tool('orders', 'receipt-outline', actions.openOrders),
        ...tool('reviews', 'star-outline', actions.openReviews),
      ]}
    />
  );
}
