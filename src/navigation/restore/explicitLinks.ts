import { parseUrl } from '@/domain/parseUrl';
import { SITE_ORIGIN } from '@/runtime/config/siteOrigin';

import { normalizeMessageThreadResourceId } from '../threadId';

const MAX_LINK_CHARACTERS = 2048;

/** The app's own links are written plainly. The recovery link has another form there. */
const PLAIN_OWN_LINK = /^tarnova:\/\/(?!app\/auth\/)[a-z]+(\/[\w-]+)*(\?[^#]*)?$/;

const MESSAGES = /^(?:app\/)?messages(?:\/([^/]+))?$/;

// Not every page that has a link is here: the others give way to the page that the user left.
const EXPLICIT_PLACES = new RegExp(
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

function placeIn(link: string, url: URL): string | undefined {
  if (url.origin === SITE_ORIGIN) return url.pathname.replace(/^\/+|\/+$/g, '');
  return PLAIN_OWN_LINK.test(link) ? `${url.host}${url.pathname}` : undefined;
}

/** Whether the link that launched the app goes before the page that the user left. */
export function isValidExplicitNavigationUrl(link: string | null | undefined): boolean {
  const url = link && link.length <= MAX_LINK_CHARACTERS ? parseUrl(link) : undefined;
  const place = link && url ? placeIn(link, url) : undefined;
  if (!url || place === undefined) return false;

  const messages = MESSAGES.exec(place);
  if (!messages) return EXPLICIT_PLACES.test(place);
  const [, threadId] = messages;
  const namesThreadElsewhere = ['threadId', 'thread', 'id'].some((key) =>
    url.searchParams.has(key),
  );
  return (
    !namesThreadElsewhere &&
    (threadId === undefined || normalizeMessageThreadResourceId(threadId) !== null)
  );
}
