/*
 * Lets the coach choose a place and then one of its times. The times are looked up by
 * `state.locationId`, so choosing another place replaces them. Presses go to the flow, and the
 * selection comes back as new state. Loading, a failed load and a lack of open places each replace
 * the whole choice.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { unbroken } from '@/i18n/unbroken';
import { AppText } from '@/ui/content/AppText';
import { OptionRow } from '@/ui/controls/OptionRow';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';
import { Skeleton } from '@/ui/states/Skeleton';

import { timeText } from '../businessTexts';
import { ChoiceGroup } from '../common/ChoiceGroup';
import { InlineChoice } from '../common/InlineChoice';
import { NotLoaded } from '../common/NotLoaded';
import { offersCash, openLocations, slotsAt } from './withdrawalDraft';
import type { WithdrawalFormProps } from './WithdrawalFlow';

/** Keeps "AM", "PM" and their Chinese words on the same line as the time in narrow tiles. */
const withWholeTime = (label: string) => label.replace(/ [AP]M$|[上下]午.+$/, unbroken);

/** The place and time of a cash pickup. Times are local to the place. */
export function CashPickupChoices({ flow, state, draft: { location } }: WithdrawalFormProps) {
  // Both hooks must stay above the early returns, because React needs the same hooks on each
  // render.
  const { locale, t } = useI18n();
  const styles = useStyles();
  // This runs before the options are known to be loaded, so `openLocations` has to accept missing
  // ones.
  const locations = openLocations(state.cash);
  if (state.cashLoading) return <Skeleton height={110} />;
  // Missing options are worth a retry only if the wallet offers cash at all.
  if (!state.cash && offersCash(state.summary)) return <NotLoaded onRetry={flow.loadCashOptions} />;
  if (locations.length === 0) {
    return (
      <Notice
        icon="calendar-outline"
        text={t('coachWallet.noCashSlotsBody')}
        title={t('coachWallet.noCashSlots')}
        tone="neutral"
      />
    );
  }
  return (
    <>
      <ChoiceGroup label={t('coachWallet.pickupLocation')} titled={false}>
        {locations.map(({ id, name, address }) => (
          <OptionRow
            key={id}
            active={id === state.locationId}
            description={address[locale]}
            icon="location-outline"
            label={name[locale]}
            onPress={() => flow.chooseLocation(id)}
          />
        ))}
      </ChoiceGroup>
      <ChoiceGroup inline label={t('coachWallet.choosePickupTime')}>
        {slotsAt(state.cash, state.locationId).map(({ id, startsAt }) => {
          // `location` comes from the draft and may be undefined, in which case no time zone is
          // passed.
          const label = timeText(startsAt, 'appointment', locale, location?.timezone);
          const active = id === state.slotId;
          // The choice is labelled with the plain text, while the visible copy gets a non-breaking
          // space in a time such as "9:30 AM".
          return (
            <InlineChoice
              key={id}
              active={active}
              label={label}
              onPress={() => flow.chooseSlot(id)}
            >
              <AppText color={active ? 'primary' : undefined} style={styles.time} variant="small">
                {withWholeTime(label)}
              </AppText>
            </InlineChoice>
          );
        })}
      </ChoiceGroup>
    </>
  );
}

const useStyles = createStyles(() => ({ time: { flex: 1, textAlign: 'center' } }));
