/** Works only for installed web apps, and not in all browsers. */
export async function setIconBadge(count: number): Promise<void> {
  if ('setAppBadge' in navigator) await navigator.setAppBadge(count);
}
