interface SystemAvatar {
  id: string;
  /** The bundled picture, as a source for image views. */
  image: number;
}

/** The avatars that are bundled with the app, in the order in which they are offered. */
export const systemAvatars: SystemAvatar[] = [
  { id: 'skier-01', image: require('../../../assets/avatars/skier-01.png') },
  { id: 'skier-02', image: require('../../../assets/avatars/skier-02.png') },
  { id: 'skier-03', image: require('../../../assets/avatars/skier-03.png') },
  { id: 'skier-04', image: require('../../../assets/avatars/skier-04.png') },
  { id: 'skier-05', image: require('../../../assets/avatars/skier-05.png') },
  { id: 'skier-06', image: require('../../../assets/avatars/skier-06.png') },
];

/** The URL that a profile stores for a chosen avatar. */
export const systemAvatarUrl = (id: string) => `/img/avatars/${id}.png`;
export const systemAvatarPaths = systemAvatars.map(({ id }) => systemAvatarUrl(id));

const NAMED_AVATAR = /(?:^|\/)(skier-0[1-6])\.(?:svg|png)(?:[?#].*)?$/i;
const LEGACY_AVATAR = /\/api\/public\/media\/legacy\/avatar\/([\da-f-]{36})(?:[?#].*)?$/i;

/** The avatar of a user who has not chosen one: always the same for the same id. */
function stableSystemAvatarId(id: string): string {
  let hash = 0;
  for (const character of id.toLowerCase()) {
    hash = (Math.imul(hash, 31) + character.charCodeAt(0)) >>> 0;
  }
  return `skier-0${(hash % systemAvatars.length) + 1}`;
}

export const defaultSystemAvatarUrl = (id: string) =>
  `/img/avatars/${stableSystemAvatarId(id)}.svg`;

/** Returns the bundled picture for an avatar's URL, which then needs no download. */
export function resolveBundledSystemAvatarSource(
  uri: string | null | undefined,
): number | undefined {
  const text = (uri ?? '').trim();
  const legacyId = LEGACY_AVATAR.exec(text)?.[1];
  const avatarId = NAMED_AVATAR.exec(text)?.[1] ?? (legacyId && stableSystemAvatarId(legacyId));
  return systemAvatars.find(({ id }) => id === avatarId?.toLowerCase())?.image;
}
