/*
 * Draws a coach's portrait as SVG text from a set of named choices. Each choice is a key into a
 * table of colours, paths or drawing functions, and the types of Look come from the same tables,
 * so a new entry becomes a valid choice and appears in LOOKS without further changes. The jacket
 * colour also decides the headwear colour, through MATCHES. The tables must stay above LOOKS,
 * which reads them while the module loads.
 */
import { type Colour, COLOURS, MATCHES, namesOf, type Pair } from './colours';

/** How a coach looks in the portrait. */
export interface Look {
  skin: keyof typeof SKINS;
  hair: keyof typeof HAIR_COLOURS;
  cut: keyof typeof CUTS;
  wear: keyof typeof HEADWEAR;
  /**
   * Also sets the colour of the headwear, which therefore cannot be chosen separately.
   */
  jacket: Colour;
  backdrop: keyof typeof BACKDROPS;
  /**
   * Takes the hair colour and hides the cheeks. Like glasses, it is a plain switch and not part of
   * LOOKS.
   */
  beard?: boolean;
  glasses?: boolean;
}

/** The colours of the face, its shaded parts and the cheeks. */
const SKINS = {
  fair: ['#FFDFC8', '#F2BFA0', '#FF9E8F'],
  light: ['#FCD5B0', '#E9AE82', '#F99A85'],
  tan: ['#EBB88A', '#CF9160', '#E98670'],
  brown: ['#C58A5C', '#A36B42', '#C9654F'],
  dark: ['#8F5B3D', '#6F432B', '#A34E3F'],
} as const;

/**
 * A single tone each, shared by hair, eyebrows and beard.
 */
const HAIR_COLOURS = {
  black: '#2B2430',
  brown: '#5B3A29',
  chestnut: '#8A4B2A',
  blond: '#E9BE62',
  red: '#D2693A',
  grey: '#B9BDC9',
} as const;

/** The colours of sky, mountains and snow. */
const BACKDROPS = {
  morning: ['#BFE4F8', '#DDF2FC', '#FFFFFF'],
  rose: ['#F79AA8', '#FBB8C2', '#FFF0F2'],
  mint: ['#A9E3CB', '#C6EFDD', '#F3FFFA'],
  sun: ['#FFD25E', '#FFE08F', '#FFFAEC'],
  lilac: ['#B9A8F2', '#CFC3F8', '#F7F4FF'],
  clear: ['#2F6FE4', '#4C86EE', '#FFFFFF'],
} as const;

/** The hair behind the head, and the hair on the forehead. */
const CUTS = {
  short: [
    '',
    'M112 178c-10-72 34-104 88-104s98 32 88 104c-8-26-18-42-34-52-30 10-72 8-104-8-20 12-32 32-38 60z',
  ],
  parted: ['', 'M110 186c-14-78 36-114 92-114s102 38 88 114c-6-30-20-54-50-72-34 34-90 34-130 72z'],
  curly: [
    'M200 50c36-8 62 8 72 28 26 6 42 30 36 58 14 24 6 52-14 62l-94 4-94-4c-20-10-28-38-14-62-6-28 10-52 36-58 10-20 36-36 72-28z',
    'M114 172c2-24 12-38 28-42 10 10 22 8 30-2 14 8 28 8 40-2 10 10 24 12 34 4 20 2 36 18 40 42 10-60-30-98-86-98s-96 38-86 98z',
  ],
  bob: [
    'M200 66c70 0 108 44 108 112 0 46-2 76-12 104H104c-10-28-12-58-12-104 0-68 38-112 108-112z',
    'M114 176c-4-66 34-98 86-98s90 32 86 98c-14-10-22-24-26-42-40 10-82 8-112-6-8 22-18 38-34 48z',
  ],
  long: [
    'M200 66c70 0 106 44 108 110 2 70 18 118 8 178H84c-10-60 6-108 8-178 2-66 38-110 108-110z',
    'M112 190c-10-76 36-112 88-112s98 36 88 112c-14-18-34-44-64-72-28 30-76 54-112 72z',
  ],
  tail: [
    'M262 96c56-14 82 40 68 96-6 30-22 52-42 66 8-34 2-64-10-92z',
    'M112 182c-10-74 36-108 88-108s98 34 88 108c-12-24-28-42-52-54-44 4-92 20-124 54z',
  ],
  braids: [
    'M118 206c-36 8-50 48-40 96 4 18 14 20 20 6 8-30 16-66 34-90zM282 206c36 8 50 48 40 96-4 18-14 20-20 6-8-30-16-66-34-90z',
    'M112 190c-10-76 36-112 88-112s98 36 88 112c-10-30-36-58-88-66-52 8-78 36-88 66z',
  ],
} as const;

/**
 * Goggles pushed up on the forehead: strap, white frame, lens and reflections. They end at y 148,
 * above the eyes at 198, so they can be combined with glasses. Only the lens colour varies,
 * because the goggles entry and the helmet both use this drawing.
 */
const GOGGLES = (lens: string) => `
  <path d="M112 120c54-20 122-20 176 0l4 28c-58-20-126-20-184 0z" fill="#2B2F48"/>
  <path d="M142 80h116c18 0 30 13 30 29 0 23-15 39-37 39-22 0-31-12-51-12s-29 12-51 12c-22 0-37-16-37-39 0-16 12-29 30-29z" fill="#fff"/>
  <path d="M145 91h110c13 0 21 9 21 20 0 16-10 27-26 27-19 0-28-12-50-12s-31 12-50 12c-16 0-26-11-26-27 0-11 8-20 21-20z" fill="${lens}"/>
  <path d="M186 121l21-22h15l-21 22zM150 128c-11-5-16-11-16-19 0-8 5-10 11-10h20z" fill="#fff" opacity=".45"/>`;

/** Drawn in the colour that matches the jacket. */
const HEADWEAR = {
  // A function like the other entries, so that drawPortrait can call whichever is chosen without a
  // check.
  none: () => '',
  // The white brim comes after the ribs because it covers their lower ends, which reach y 134
  // while the brim starts at 126.
  bobble: ([main, shade]: Pair) => `
  <path d="M110 152c-4-64 36-106 90-106s94 42 90 106z" fill="${main}"/>
  <path d="M158 60c-14 20-20 46-20 74M242 60c14 20 20 46 20 74M200 50v84" stroke="${shade}" stroke-width="7" fill="none"/>
  <rect x="98" y="126" width="204" height="38" rx="19" fill="#fff"/>
  <circle cx="200" cy="38" r="27" fill="#fff"/>`,
  // The brim uses the shade, which sets it off from the cap in the main colour.
  beanie: ([main, shade]: Pair) => `
  <path d="M110 148c-2-70 38-104 90-104s92 34 90 104z" fill="${main}"/>
  <path d="M102 128c60-18 136-18 196 0 6 2 8 8 6 14l-4 18c-60-16-140-16-200 0l-4-18c-2-6 0-12 6-14z" fill="${shade}"/>`,
  // Covers only a strip of the forehead, so the hair above it stays visible.
  band: ([main]: Pair) => `
  <path d="M112 118c54-18 122-18 176 0l4 40c-60-18-124-18-184 0z" fill="${main}"/>
  <path d="M134 136l14-12 14 10 14-12 14 10 14-10 14 10 14-8 14 12 14-8" stroke="#fff" stroke-width="6" stroke-linejoin="round" stroke-linecap="round" fill="none"/>`,
  goggles: ([lens]: Pair) => GOGGLES(lens),
  // The shell reaches down to the ears and has the matching colour, but the goggles on it always
  // have the same orange lens.
  helmet: ([main, shade]: Pair) => `
  <path d="M98 196c-18-92 30-154 102-154s120 62 102 154l-22 6c4-34-2-62-16-82H136c-14 20-20 48-16 82z" fill="${main}"/>
  <path d="M200 42c14 0 26 2 38 6l-8 40h-60l-8-40c12-4 24-6 38-6z" fill="${shade}"/>
  ${GOGGLES('#F97316')}`,
} as const;

/** All options for each part of a look. */
export const LOOKS = {
  skin: namesOf(SKINS),
  hair: namesOf(HAIR_COLOURS),
  cut: namesOf(CUTS),
  wear: namesOf(HEADWEAR),
  jacket: namesOf(COLOURS),
  backdrop: namesOf(BACKDROPS),
};

/** Draws a portrait in the style of the app's own avatars. */
export function drawPortrait(look: Look): string {
  // The shade is used for neck, ears and nose, so that they stand out from the face.
  const [face, shade, cheek] = SKINS[look.skin];
  const [jacket, jacketShade] = COLOURS[look.jacket];
  const [sky, mountains, snow] = BACKDROPS[look.backdrop];
  const hair = HAIR_COLOURS[look.hair];
  // The two parts are drawn far apart: the first before jacket and face, the second after them, so
  // that long hair falls behind the shoulders and the fringe lies on the forehead.
  const [behind, fringe] = CUTS[look.cut];
  // Later shapes cover earlier ones, so the order matters. The beard comes before the mouth, which
  // would otherwise vanish under it, and glasses come before fringe and headwear. The headwear is
  // last and gets the pair that matches the jacket: a blue jacket leads to yellow, so a bobble hat
  // is #FDB913 with ribs in #E09A00.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 400">
  <rect width="400" height="400" fill="${sky}"/>
  <path d="M-20 330 95 170l60 78 48-56 217 150v80H-20z" fill="${mountains}"/>
  <path d="M0 352c90-34 230-40 400 2v46H0z" fill="${snow}"/>
  <path d="${behind}" fill="${hair}"/>
  <path d="M88 420c-4-76 36-120 112-120s116 44 112 120z" fill="${jacket}"/>
  <path d="M172 250h56v60c-8 24-48 24-56 0z" fill="${shade}"/>
  <path d="M150 300c20 34 80 34 100 0l20 14c-26 48-114 48-140 0z" fill="${jacketShade}"/>
  <path d="M200 342v60" stroke="${jacketShade}" stroke-width="6"/>
  <circle cx="114" cy="198" r="17" fill="${shade}"/>
  <circle cx="286" cy="198" r="17" fill="${shade}"/>
  <path d="M200 84c56 0 88 38 88 96 0 62-36 104-88 104s-88-42-88-104c0-58 32-96 88-96z" fill="${face}"/>
  ${look.beard ? `<path d="M113 196c10 20 22 28 40 30 30-14 64-14 94 0 18-2 30-10 40-30 0 60-38 98-87 98s-87-38-87-98z" fill="${hair}"/>` : ''}
  <path d="M144 174c8-7 20-7 28-1M228 173c8-6 20-6 28 1" stroke="${hair}" stroke-width="6" stroke-linecap="round" fill="none"/>
  <ellipse cx="160" cy="198" rx="10" ry="13" fill="#2F1E1A"/>
  <ellipse cx="240" cy="198" rx="10" ry="13" fill="#2F1E1A"/>
  <circle cx="164" cy="193" r="4" fill="#fff"/>
  <circle cx="244" cy="193" r="4" fill="#fff"/>
  ${look.beard ? '' : `<ellipse cx="136" cy="226" rx="14" ry="10" fill="${cheek}" opacity=".55"/><ellipse cx="264" cy="226" rx="14" ry="10" fill="${cheek}" opacity=".55"/>`}
  <path d="M193 216c0 10 14 10 14 0" stroke="${shade}" stroke-width="6" stroke-linecap="round" fill="none"/>
  <path d="M172 240c14 26 42 26 56 0z" fill="#fff" stroke="#7A2E2A" stroke-width="5" stroke-linejoin="round"/>
  ${look.glasses ? '<g fill="none" stroke="#2B2F48" stroke-width="6"><circle cx="158" cy="198" r="28"/><circle cx="242" cy="198" r="28"/><path d="M186 194c8-6 20-6 28 0M130 194l-16-4M270 194l16-4"/></g>' : ''}
  <path d="${fringe}" fill="${hair}"/>
  ${HEADWEAR[look.wear](COLOURS[MATCHES[look.jacket]])}
</svg>`;
}
