import type { CoachSearchStyle } from '../../src/domain/coachSearch';
import { type Colour, COLOURS, MATCHES } from './colours';
import { drawRider, type Rider } from './rider';

/** Sky above and below, far mountains, near mountains, snow, its shadow, trees. */
export const LIGHTS = {
  morning: ['#FFD9B8', '#FFF1E0', '#F2B8A8', '#D98E9A', '#FFFFFF', '#E7ECFA', '#3E6B73'],
  noon: ['#5AB4F0', '#CBEBFC', '#A9D3EE', '#7FB2DA', '#FFFFFF', '#DCEBF8', '#2C6B5F'],
  evening: ['#6D5BD0', '#F9A8A0', '#A98BD8', '#7B62B8', '#F6F0FF', '#D5C8F2', '#3B3470'],
  night: ['#151B3F', '#39478A', '#2C386F', '#202A59', '#C9D6F5', '#9FB2E2', '#131A3A'],
  snowfall: ['#C3D2E2', '#E8EFF6', '#B4C6D8', '#9DB2C8', '#FFFFFF', '#DEE7F0', '#4E7180'],
} as const;

export interface Scene {
  style: CoachSearchStyle;
  light: keyof typeof LIGHTS;
  gear: Rider['gear'];
  jacket: Colour;
}

const at = (x: number, y: number, turn: number, size: number, drawing: string) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size})">${drawing}</g>`;

const tree = (x: number, y: number, size: number, colour: string) =>
  at(
    x,
    y,
    0,
    size,
    `<path d="M0-190 46-104H26l40 62H14V0h-28v-42h-52l40-62h-20z" fill="${colour}"/>
     <path d="M0-190 24-146c-16 10-32 10-48 0zM-38-84c24 14 52 14 76 0l14 22c-34 16-70 16-104 0z" fill="#fff" opacity=".85"/>`,
  );

const flag = (x: number, y: number, [main]: readonly [string, string]) =>
  `<path d="M${x} ${y}v-84" stroke="#3A3357" stroke-width="6" stroke-linecap="round"/>
   <path d="M${x} ${y - 84}l46 16-46 16z" fill="${main}"/>`;

/** Powder thrown up behind a turn. */
const spray = (snow: string, shadow: string) => `
  <g fill="${shadow}"><circle cx="-96" cy="-6" r="46"/><circle cx="-176" cy="0" r="30"/><circle cx="-40" cy="8" r="30"/><circle cx="-230" cy="-40" r="13"/></g>
  <g fill="${snow}"><circle cx="-110" cy="-22" r="38"/><circle cx="-160" cy="-48" r="28"/><circle cx="-60" cy="-8" r="26"/><circle cx="-200" cy="-84" r="16"/><circle cx="-150" cy="-108" r="10"/></g>`;

export function drawScene({ style, light, gear, jacket }: Scene): string {
  const [top, low, far, near, snow, shadow, wood] = LIGHTS[light];
  const rider = (pose: Rider['pose'], colour: Colour = jacket) =>
    drawRider({
      pose,
      // Nobody walks uphill on a board.
      gear: pose === 'climbing' ? 'skis' : gear,
      jacket: COLOURS[colour],
      trousers: colour === 'night' ? '#8A93B8' : '#383E60',
      helmet: COLOURS[MATCHES[colour]],
    });

  const cloud = spray(snow, shadow);
  const action: Record<CoachSearchStyle, () => string> = {
    piste_lessons: () => `
      <path d="M0 560c300-70 700-60 1200 40v150H0z" fill="${snow}"/>
      ${flag(250, 640, COLOURS.red)}${flag(700, 610, COLOURS.blue)}${flag(1080, 690, COLOURS.red)}
      ${at(400, 640, 0, 1.25, rider('standing'))}
      ${at(620, 668, 3, 0.72, rider('turning', MATCHES[jacket]))}
      ${at(880, 690, 4, 0.72, rider('standing', MATCHES[MATCHES[jacket]]))}`,
    carving: () => `
      <path d="M0 380c320 20 760 140 1200 330v40H0z" fill="${snow}"/>
      <path d="M0 420c180-10 210 60 150 90s10 90 230 70" stroke="${shadow}" stroke-width="12" fill="none"/>
      ${at(620, 610, 14, 1.5, cloud + rider('turning'))}`,
    ground_trick: () => `
      <path d="M0 520c360-30 820 20 1200 110v120H0z" fill="${snow}"/>
      <path d="M70 600c170 20 300 20 430 22" stroke="${shadow}" stroke-width="12" fill="none"/>
      ${at(600, 622, 6, 1.5, rider('pressing'))}`,
    park_freestyle: () => `
      <path d="M0 620c200 10 300-20 400-130l26 150h774v110H0z" fill="${snow}"/>
      <path d="M400 490l26 150h60c-20-60-50-110-86-150z" fill="${far}"/>
      <path d="M860 690h260M890 690v40M1090 690v40" stroke="#F97316" stroke-width="12" stroke-linecap="round"/>
      ${at(700, 350, -12, 1.4, rider('flying'))}`,
    powder_freeride: () => `
      <path d="M0 430c360 20 800 100 1200 280v40H0z" fill="${snow}"/>
      ${tree(120, 520, 1.5, wood)}${tree(290, 500, 1, wood)}${tree(980, 650, 1.9, wood)}${tree(1120, 640, 1.2, wood)}
      ${at(600, 620, 10, 1.45, cloud + rider('turning') + at(120, 36, 0, 0.8, cloud))}`,
    backcountry_guiding: () => `
      <path d="M0 750V660C300 600 700 520 1200 330v420z" fill="${snow}"/>
      <path d="M0 720C320 660 720 580 1200 400" stroke="${shadow}" stroke-width="10" stroke-dasharray="26 18" fill="none"/>
      ${at(330, 640, -11, 0.85, rider('climbing', MATCHES[jacket]))}
      ${at(560, 590, -13, 0.85, rider('climbing', MATCHES[MATCHES[jacket]]))}
      ${at(820, 518, -17, 1.1, rider('climbing'))}`,
  };

  const flakes = Array.from({ length: 60 }, (_, index) => {
    const [x, y] = [(index * 733) % 1200, (index * index * 97 + index * 53) % 750];
    return `<circle cx="${x}" cy="${y}" r="${4 + (index % 4) * 2}"/>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1200 750">
  <linearGradient id="sky" x2="0" y2="1"><stop stop-color="${top}"/><stop offset=".7" stop-color="${low}"/></linearGradient>
  <rect width="1200" height="750" fill="url(#sky)"/>
  ${light === 'snowfall' ? '' : `<circle cx="960" cy="150" r="${light === 'night' ? 46 : 62}" fill="#FFF6D8"/>`}
  <path d="M-40 560 210 240l130 130L560 150l250 280 140-120 320 300z" fill="${far}"/>
  <path d="M560 150l92 103-46 30-44-34-58 44-34-53z" fill="${snow}"/>
  <path d="M-40 640 170 420l140 90 210-170 260 220 160-110 300 240z" fill="${near}"/>
  ${[40, 130, 210, 900, 1000, 1090, 1170].map((x, index) => tree(x, 560 + (index % 3) * 14, 0.7 + (index % 3) * 0.14, wood)).join('')}
  <path d="M0 580c300-40 900-40 1200 0v170H0z" fill="${shadow}"/>
  ${action[style]()}
  ${light === 'snowfall' || light === 'night' ? `<g fill="#fff" opacity=".8">${flakes.join('')}</g>` : ''}
</svg>`;
}
