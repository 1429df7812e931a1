/*
 * Shows the first page of the account deletion flow: what is deleted and kept, a data export, an
 * optional reason and whether the account may be deleted. The page holds no state of its own; it
 * draws the deletion state it is given plus the eligibility check, which it observes separately.
 * Presses go back to the deletion object, whose changed state then redraws the page. Sending the
 * code needs both a contact and a positive eligibility answer.
 */
import { View } from 'react-native';

import type { AccountDeletionContact } from '@/accountApi/contacts';
import { openTabPage } from '@/navigation/rootNavigation';
import { useObservableState } from '@/runtime/ObservableState';
import { DetailPill } from '@/ui/content/DetailPill';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { HeroText } from '@/ui/content/HeroText';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { useRevealed } from '@/ui/layout/reveal';
import { Notice } from '@/ui/states/Notice';

import { Eyebrow } from '../common/Eyebrow';
import { StepRail } from '../common/StepRail';
import type { AccountDeletion, DeletionState } from './AccountDeletion';
import { useAccountDeletionCopy } from './copy/accountDeletionCopy';
import { EligibilityCard } from './EligibilityCard';
import { InfoCard } from './InfoCard';
import { ReasonCard } from './ReasonCard';

/**
 * Maps the export state to the copy key of the button label, so after a stored export the button
 * reads as sharing again. The literal types from `as const` are what allow the values to index the
 * copy.
 */
const EXPORT_LABELS = { idle: 'exportData', ready: 'shareAgain', recovery: 'exportAgain' } as const;

interface ReviewStepProps {
  deletion: AccountDeletion;
  state: DeletionState;
  /**
   * Null means that there is nowhere to send a code. The page then leads to the profile form
   * instead of offering to continue, even if the account is eligible.
   */
  contact: AccountDeletionContact | null;
}

export function ReviewStep({ deletion, state, contact }: ReviewStepProps) {
  const c = useAccountDeletionCopy();
  const styles = useStyles();
  const { exporting, exportNotice, exportState } = state;
  const check = useObservableState(deletion.eligibility.state);
  const { data: eligibility, loading: checking } = check;
  // An error from the deletion flow wins over a failed eligibility check. With `rateLimited` in
  // the state and a failed check, the user reads about the rate limit and not `loadError`.
  const error = state.error ?? (check.error ? 'loadError' : undefined);
  // Scroll to the blockers, which are far down the page and explain why the user has returned to
  // it.
  const status = useRevealed(state.wasBlocked && !checking ? c.blocked : undefined);
  // The coach paragraph is added after a blank line once the eligibility answer names that role.
  // Until then a coach sees the general text alone.
  const retained =
    eligibility?.role === 'coach' ? `${c.retainedBody}\n\n${c.coachExtra}` : c.retainedBody;
  // The last button is chosen in a fixed order: a missing contact first, then eligibility, then a
  // refresh. While the first check runs, `eligibility` is undefined, so a user with a contact gets
  // the refresh button in its loading state. `toggleReason` and `checkAgain` are passed as bare
  // functions and must therefore work when detached from `deletion`.
  return (
    <>
      <StepRail active={1} name={c.title} />
      <HeroPanel>
        <View style={styles.head}>
          <Eyebrow text={c.eyebrow} />
          <HeroText role="heading" variant="h1">
            {c.title}
          </HeroText>
          <HeroText variant="small">{c.subtitle}</HeroText>
        </View>
        <DetailPill icon="flash" label={c.immediate} style={styles.pill} tone="onDark" />
      </HeroPanel>
      <InfoCard bullets={c.deletedItems} icon="trash-bin-outline" title={c.deletedTitle} />
      <InfoCard body={retained} icon="document-lock-outline" title={c.retainedTitle} />
      {/* Shown above the button, because the text refers to "the button below". */}
      {exportNotice ? (
        <Notice
          respondsToUser
          text={c[exportNotice]}
          tone={exportState === 'ready' ? 'info' : 'danger'}
        />
      ) : null}
      <AppButton
        icon="download-outline"
        label={exporting ? c.exportPreparing : c[EXPORT_LABELS[exportState]]}
        loading={exporting}
        onPress={() => void deletion.exportData()}
        variant="secondary"
      />
      <ReasonCard chosen={state.reasonCode} onToggle={deletion.toggleReason} />
      <View ref={status} collapsable={false}>
        <EligibilityCard
          checking={checking}
          eligibility={eligibility}
          error={error}
          onRefresh={deletion.checkAgain}
        />
      </View>
      {error && eligibility ? <Notice text={c[error]} tone="danger" /> : null}
      {!contact ? (
        <>
          <InfoCard icon="key-outline" title={c.noContact} tone="warning" />
          <AppButton
            label={c.addContact}
            onPress={() => openTabPage({ tab: 'AccountTab', screen: 'EditProfile' })}
          />
        </>
      ) : eligibility?.eligible ? (
        <AppButton
          label={c.continue}
          loading={state.sendingCode}
          onPress={() => void deletion.sendCode(contact)}
        />
      ) : (
        <AppButton
          label={c.refresh}
          loading={checking}
          onPress={deletion.checkAgain}
          variant="secondary"
        />
      )}
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  head: { gap: spacing.space1 },
  pill: { alignSelf: 'flex-start' },
}));
