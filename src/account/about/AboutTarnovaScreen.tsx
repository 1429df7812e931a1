/*
 * Shows the installed version and build, and compares that version with the release policy. The
 * policy is loaded asynchronously, so the page renders at once with a spinner in place of the
 * status. The decision that comes back chooses the status pill and also supplies the download
 * addresses, so those buttons can appear later than the ones for the web site and support.
 */
import { useCallback } from 'react';
import { View } from 'react-native';

import { NO_VALUE } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { useSupportMail } from '@/navigation/useSupportMail';
import { openExternally } from '@/navigation/webPages';
import { nativeBuildNumber } from '@/platform/device/appInfo';
import { getMobileAppVersion } from '@/runtime/config/mobileAppVersion';
import { buildWebUrl } from '@/runtime/network/webUrls';
import { evaluateMinimumVersion } from '@/runtime/release/minimumVersion';
import { loadMobileReleasePolicy } from '@/runtime/release/releasePolicy';
import { useLatestResult } from '@/runtime/useLatestResult';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { Icon } from '@/ui/content/Icon';
import { StatusPill } from '@/ui/content/StatusPill';
import { ValueRow } from '@/ui/content/ValueRow';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { Spinner } from '@/ui/states/Spinner';
import { useTheme } from '@/ui/theme';

import { AccountScreen } from '../AccountScreen';

/**
 * Required and recommended updates share one label and tone, so this page does not tell them
 * apart.
 */
const UPDATE = { text: 'updateAvailable', tone: 'warning' } as const;
/**
 * The keys are the kinds of decision, and `text` is the last part of a translation key: `allowed`
 * gives `navigation.about.upToDate`. A kind without an entry here would leave the spinner turning
 * for good.
 */
const STATUSES = {
  update_required: UPDATE,
  update_recommended: UPDATE,
  allowed: { text: 'upToDate', tone: 'success' },
  configuration_error: { text: 'statusUnavailable', tone: 'neutral' },
} as const;

/** Shows whether an update is available. The version gate is responsible for prompting the user. */
export function AboutTarnovaScreen() {
  const { locale, t } = useI18n();
  const writeToSupport = useSupportMail();
  const { colors } = useTheme();
  const styles = useStyles();
  const version = getMobileAppVersion();
  // Keeps the same function between renders until the language or the version changes, so that a
  // render alone does not hand `useLatestResult` new work.
  const decide = useCallback(
    async () => evaluateMinimumVersion(await loadMobileReleasePolicy(), 'android', version, locale),
    [locale, version],
  );
  const decision = useLatestResult(decide, undefined);
  // Stays undefined as long as there is no decision, which is what shows the spinner.
  const status = decision && STATUSES[decision.kind];
  // Not every kind of decision carries addresses. The `in` check narrows the type to those that
  // do, and the empty object leaves both names undefined otherwise, so neither download button is
  // rendered. `directApkUrl` is therefore read only from a decision that also has the `storeUrl`
  // property.
  const { storeUrl, directApkUrl } = decision && 'storeUrl' in decision ? decision : {};
  return (
    <AccountScreen>
      <View style={styles.hero}>
        <View style={styles.tile}>
          <Icon color={colors.textOnPrimary} name="snow-outline" size={38} />
        </View>
        <AppText role="heading" variant="h1">
          Tarnova
        </AppText>
        <AppText color="textSecondary" style={styles.tagline}>
          {t('navigation.about.tagline')}
        </AppText>
      </View>
      <Card>
        <ValueRow label={t('navigation.about.version')} value={version || NO_VALUE} />
        <ValueRow label={t('navigation.about.build')} value={nativeBuildNumber() || NO_VALUE} />
        <View style={styles.status}>
          <AppText color="textSecondary" variant="small">
            {t('navigation.about.status')}
          </AppText>
          {status ? (
            <StatusPill label={t(`navigation.about.${status.text}`)} tone={status.tone} />
          ) : (
            <Spinner />
          )}
        </View>
      </Card>
      <View style={styles.buttons}>
        {storeUrl ? (
          <AppButton
            label={t('minimumVersion.openStore')}
            onPress={() => openExternally(storeUrl)}
          />
        ) : null}
        {directApkUrl ? (
          <AppButton
            label={t('minimumVersion.downloadApk')}
            onPress={() => openExternally(directApkUrl)}
            variant="secondary"
          />
        ) : null}
        <AppButton
          label={t('navigation.about.website')}
          onPress={() => openExternally(buildWebUrl('/'))}
          variant="secondary"
        />
        <AppButton
          label={t('navigation.about.support')}
          onPress={writeToSupport}
          variant="secondary"
        />
      </View>
    </AccountScreen>
  );
}

/**
 * The minimum height of `status` keeps that row at least 22 high, whether it holds the spinner or
 * the pill.
 */
const useStyles = createStyles(({ colors, spacing }) => ({
  hero: { alignItems: 'center', gap: spacing.space2 },
  tile: {
    width: 76,
    height: 76,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: colors.primary,
  },
  tagline: { textAlign: 'center' },
  status: { minHeight: 22, flexDirection: 'row', justifyContent: 'space-between' },
  buttons: { gap: spacing.space3 },
}));
