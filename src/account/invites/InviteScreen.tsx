import {
  fetchInvites,
  fetchInviteShareLink,
  fetchInviteSummary,
  type InviteRecord,
  type InviteSummary,
} from '@/accountApi/invitesApi';
import { Card } from '@/ui/content/Card';
import { Icon, type IconName } from '@/ui/content/Icon';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { StepDot } from '@/ui/content/StepDot';
import { useTheme } from '@/ui/theme';

import { InlineNotice } from '../common/InlineNotice';
import { Metrics } from '../common/Metrics';
import { type OverviewHeaderProps, OverviewPage } from '../common/OverviewPage';
import { RuleRow } from '../common/RuleRow';
import { useAccountCopy } from '../copy/accountCopy';
import { InviteHero } from './InviteHero';
import { InviteRow } from './InviteRow';

const CALLS = { summary: fetchInviteSummary, terms: fetchInviteShareLink, page: fetchInvites };

const renderInvite = ({ item }: { item: InviteRecord }) => <InviteRow invite={item} />;

export function InviteScreen() {
  const c = useAccountCopy();
  return (
    <OverviewPage
      calls={CALLS}
      empty={{ icon: 'people-outline', title: c.noInvites, description: c.noInvitesBody }}
      heroHeight={330}
      renderHeader={(overview) => <InviteHeader {...overview} />}
      renderItem={renderInvite}
      route="Invite"
      title={c.inviteTitle}
    />
  );
}

function InviteHeader(overview: OverviewHeaderProps<InviteSummary, { shareUrl: string | null }>) {
  const { summary, terms: link, failed, reload } = overview;
  const c = useAccountCopy();
  const qualify =
    summary.qualification === 'coach_approved' ? c.stepQualifyCoach : c.stepQualifyStudent;
  return (
    <>
      <InviteHero shareUrl={link?.shareUrl} summary={summary} />
      {link?.shareUrl ? null : (
        <InlineNotice icon="link-outline" onRetry={reload} text={c.linkUnavailable} />
      )}
      <Metrics
        metrics={[
          [c.registered, summary.registeredCount],
          [c.rewarded, summary.qualifiedCount],
          [c.earnedPoints, summary.earnedPoints],
        ]}
      />
      <Card>
        <SectionTitle title={c.howWorks} />
        <StepRow icon="share-social-outline" number={1} title={c.stepShare} />
        <StepRow icon="person-add-outline" number={2} title={c.stepJoin} />
        <StepRow icon="sparkles-outline" last number={3} title={qualify} />
      </Card>
      <SectionTitle subtitle={c.activitySubtitle} title={c.activity} />
      {failed?.list ? (
        <InlineNotice icon="cloud-offline-outline" onRetry={reload} text={c.loadFailed} />
      ) : null}
    </>
  );
}

function StepRow({
  number,
  ...row
}: {
  number: number;
  icon: IconName;
  title: string;
  last?: boolean;
}) {
  const { colors } = useTheme();
  return (
    <RuleRow {...row} leading={<StepDot index={number - 1} />}>
      {row.last ? (
        <Icon color={colors.success} name="checkmark-circle" size={21} />
      ) : (
        <Icon color={colors.border} name="chevron-forward" size={18} />
      )}
    </RuleRow>
  );
}
