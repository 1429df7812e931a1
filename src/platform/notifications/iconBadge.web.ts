/** Only an app that is installed from its page has an icon; some browsers know none at all. */
export async function setIconBadge(count: number): Promise<void> {
  if ('setAppBadge' in navigator) await navigator.setAppBadge(count);
}
