import { parseUrl } from '@/domain/parseUrl';
import { SITE_ORIGIN } from '@/runtime/config/siteOrigin';

import { normalizeMessageThreadResourceId } from '../threadId';

const MAX_LINK_CHARACTERS = 2048;

/**
 * The format of the app's own links. The password recovery link is only accepted as an https link.
 */
const PLAIN_OWN_LINK = /^tarnova:\/\/(?!app\/auth\/)[a-z]+(\/[\w-]+)*(\?[^#]*)?$/;

const MESSAGES = /^(?:app\/)?messages(?:\/([^/]+))?$/;

// Some pages with a link are missing on purpose: the restored page takes precedence over them. A test
// compares this list with the link table of linking.ts.
const EXPLICIT_PATHS = new RegExp(
  `^(?:${[
    '',
    'coach/(?:workspace|schedule)',
    'search',
    '(?:saved/)?coaches/[^/]+',
    '(?:saved/)?booking(?:/[^/]+)?',
    'saved',
    '(?:app/)?orders(?:/[^/]+(?:/review)?)?',
    '(?:app/payment|pay)/return',
    'app/(?:account|invite|coach/wallet|auth/recovery)',
    'account(?:/(?:wishlist|language|currency|settings|legal|points|invite))?',
    'account/coach/(?:onboarding|dashboard|availability|pricing|orders|wallet|reviews|profile)',
  ].join('|')})$`,
);

function pathIn(link: string, url: URL): string | undefined {
  if (url.origin === SITE_ORIGIN) return url.pathname.replace(/^\/+|\/+$/g, '');
  return PLAIN_OWN_LINK.test(link) ? `${url.host}${url.pathname}` : undefined;
}

/** Whether the launch link takes precedence over the page that the user had open last. */
export function isValidExplicitNavigationUrl(link: string | null | undefined): boolean {
  const url = link && link.length <= MAX_LINK_CHARACTERS ? parseUrl(link) : undefined;
  const path = link && url ? pathIn(link, url) : undefined;
  if (!url || path === undefined) return false;

  const messages = MESSAGES.exec(path);
  if (!messages) return EXPLICIT_PATHS.test(path);
  const [, threadId] = messages;
  const namesThreadElsewhere = ['threadId', 'thread', 'id'].some((key) =>
    url.searchParams.has(key),
  );
  return (
    !namesThreadElsewhere &&
    (threadId === undefined || normalizeMessageThreadResourceId(threadId) !== null)
  );
}
