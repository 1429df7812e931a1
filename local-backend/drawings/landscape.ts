/**
 * Builds an 1200 by 750 valley scene as SVG text, coloured by one of several times of day or
 * weathers. The caller passes the foreground as finished SVG, for which the helpers for placing,
 * trees and spray can be used. Nothing is random, so the same arguments give the same picture.
 */
interface LightColours {
  sky: [top: string, bottom: string];
  far: string;
  near: string;
  snow: string;
  shadow: string;
  trees: string;
}

export const LIGHTS = {
  morning: {
    sky: ['#FFD9B8', '#FFF1E0'],
    far: '#F2B8A8',
    near: '#D98E9A',
    snow: '#FFFFFF',
    shadow: '#E7ECFA',
    trees: '#3E6B73',
  },
  noon: {
    sky: ['#5AB4F0', '#CBEBFC'],
    far: '#A9D3EE',
    near: '#7FB2DA',
    snow: '#FFFFFF',
    shadow: '#DCEBF8',
    trees: '#2C6B5F',
  },
  evening: {
    sky: ['#6D5BD0', '#F9A8A0'],
    far: '#A98BD8',
    near: '#7B62B8',
    snow: '#F6F0FF',
    shadow: '#D5C8F2',
    trees: '#3B3470',
  },
  night: {
    sky: ['#151B3F', '#39478A'],
    far: '#2C386F',
    near: '#202A59',
    snow: '#C9D6F5',
    shadow: '#9FB2E2',
    trees: '#131A3A',
  },
  snowfall: {
    sky: ['#C3D2E2', '#E8EFF6'],
    far: '#B4C6D8',
    near: '#9DB2C8',
    snow: '#FFFFFF',
    shadow: '#DEE7F0',
    trees: '#4E7180',
  },
} satisfies Record<string, LightColours>;

export type Light = keyof typeof LIGHTS;

/**
 * SVG applies the transforms from right to left: the drawing is scaled and turned around its own
 * origin, which then lands on x, y.
 */
export const at = (x: number, y: number, turn: number, size: number, drawing: string) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size})">${drawing}</g>`;

/**
 * The origin is the foot of the trunk and the tip is at -190, so a size of 0.7 gives a tree 133
 * units high.
 */
export function drawTree(x: number, y: number, size: number, light: Light): string {
  const drawing = `
    <path d="M0-190 46-104H26l40 62H14V0h-28v-42h-52l40-62h-20z" fill="${LIGHTS[light].trees}"/>
    <path d="M0-190 24-146c-16 10-32 10-48 0zM-38-84c24 14 52 14 76 0l14 22c-34 16-70 16-104 0z" fill="#fff" opacity=".85"/>`;
  return at(x, y, 0, size, drawing);
}

/** The snow spray behind a turning rider. */
export function drawSpray(light: Light): string {
  // The circles lie mostly to the left of the origin, so the rider is expected to move to the
  // right.
  const { snow, shadow } = LIGHTS[light];
  return `
  <g fill="${shadow}"><circle cx="-96" cy="-6" r="46"/><circle cx="-176" cy="0" r="30"/><circle cx="-40" cy="8" r="30"/><circle cx="-230" cy="-40" r="13"/></g>
  <g fill="${snow}"><circle cx="-110" cy="-22" r="38"/><circle cx="-160" cy="-48" r="28"/><circle cx="-60" cy="-8" r="26"/><circle cx="-200" cy="-84" r="16"/><circle cx="-150" cy="-108" r="10"/></g>`;
}

/**
 * The gap between 210 and 900 leaves the middle free for the foreground.
 */
const FOREST = [40, 130, 210, 900, 1000, 1090, 1170];

function drawFlakes(): string {
  const flakes = Array.from({ length: 60 }, (_, index) => {
    // Scatters the flakes by remainders instead of chance. Index 1 lands on 733, 150 and index 2
    // on 266, 494.
    const [x, y] = [(index * 733) % 1200, (index * index * 97 + index * 53) % 750];
    return `<circle cx="${x}" cy="${y}" r="${4 + (index % 4) * 2}"/>`;
  });
  return `<g fill="#fff" opacity=".8">${flakes.join('')}</g>`;
}

/** A mountain valley of 1200 by 750 pixels, with a drawing in the foreground. */
export function drawLandscape(light: Light, foreground: string): string {
  const { sky, far, near, snow, shadow } = LIGHTS[light];
  // The disc also stays in the night sky, where flakes fall as well.
  const hasSun = light !== 'snowfall';
  const isSnowing = light === 'snowfall' || light === 'night';
  // Trees repeat in three steps, from y 560 at size 0.7 to y 588 at size 0.98, so lower ones look
  // nearer.
  const forest = FOREST.map((x, index) =>
    drawTree(x, 560 + (index % 3) * 14, 0.7 + (index % 3) * 0.14, light),
  );
  // Later shapes cover earlier ones, so the order runs from the sky to the flakes, which fall in
  // front of the foreground.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1200 750">
  <linearGradient id="sky" x2="0" y2="1"><stop stop-color="${sky[0]}"/><stop offset=".7" stop-color="${sky[1]}"/></linearGradient>
  <rect width="1200" height="750" fill="url(#sky)"/>
  ${hasSun ? '<circle cx="170" cy="130" r="56" fill="#FFF6D8"/>' : ''}
  <path d="M-40 560 210 240l130 130L560 150l250 280 140-120 320 300z" fill="${far}"/>
  <path d="M560 150l92 103-46 30-44-34-58 44-34-53z" fill="${snow}"/>
  <path d="M-40 640 170 420l140 90 210-170 260 220 160-110 300 240z" fill="${near}"/>
  ${forest.join('')}
  <path d="M0 580c300-40 900-40 1200 0v170H0z" fill="${shadow}"/>
  ${foreground}
  ${isSnowing ? drawFlakes() : ''}
</svg>`;
}
