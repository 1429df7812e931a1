import type { UiServices } from '../useUiServices';

/** Asks before a photo or the video leaves the public profile. */
export async function confirmDeletion({ t, ask }: UiServices): Promise<boolean> {
  const answer = await ask({
    title: t('coachLaunch.deleteMediaTitle'),
    message: t('coachLaunch.deleteMediaBody'),
    cancelLabel: t('common.cancel'),
    actions: [{ label: t('coachLaunch.deleteMedia'), value: 'yes', style: 'destructive' }],
  });
  return answer !== undefined;
}
