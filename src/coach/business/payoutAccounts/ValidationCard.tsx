/*
 * Runs the checks of the form on each render and shows their result, as a warning with one bullet
 * per problem or as a success notice.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { Notice } from '@/ui/states/Notice';

import { accountProblems } from './accountChecks';
import type { AccountFormState } from './AccountForm';

/** Lists what is still missing, or says that the form is complete. */
export function ValidationCard({ state: { values, legalName } }: { state: AccountFormState }) {
  const { t } = useI18n();
  // The checks need a name, so until it is loaded a single line replaces them. An empty name does
  // reach them and is reported as a problem.
  const lines =
    legalName === undefined
      ? [t('coachWallet.validationProfileLoading')]
      : accountProblems(values, legalName).map((problem) => `• ${t(problem)}`);
  return lines.length > 0 ? (
    <View role="alert">
      <Notice text={lines.join('\n')} title={t('coachWallet.validationTitle')} tone="warning" />
    </View>
  ) : (
    <View aria-live="polite">
      <Notice text={t('coachWallet.validationReady')} tone="success" />
    </View>
  );
}
