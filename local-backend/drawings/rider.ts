import type { Pair } from './colours';

type Point = readonly [x: number, y: number];

/** Where the joints are, from the middle of the feet; one for each leg and arm. */
interface Pose {
  feet: readonly [Point, Point];
  knees: readonly [Point, Point];
  hip: Point;
  shoulder: Point;
  head: Point;
  hands: readonly [Point, Point];
}

const POSES = {
  standing: {
    feet: [
      [-14, 0],
      [18, 0],
    ],
    knees: [
      [-12, -44],
      [16, -44],
    ],
    hip: [0, -86],
    shoulder: [2, -156],
    head: [6, -206],
    hands: [
      [-56, -108],
      [62, -220],
    ],
  },
  turning: {
    feet: [
      [-26, 0],
      [22, 0],
    ],
    knees: [
      [16, -42],
      [56, -42],
    ],
    hip: [-14, -72],
    shoulder: [36, -126],
    head: [62, -168],
    hands: [
      [-34, -122],
      [104, -92],
    ],
  },
  pressing: {
    feet: [
      [-46, 0],
      [34, -22],
    ],
    knees: [
      [-54, -50],
      [16, -66],
    ],
    hip: [-40, -92],
    shoulder: [-30, -160],
    head: [-22, -210],
    hands: [
      [-104, -150],
      [52, -172],
    ],
  },
  flying: {
    feet: [
      [-40, 0],
      [40, -10],
    ],
    knees: [
      [-52, -46],
      [44, -58],
    ],
    hip: [-18, -70],
    shoulder: [14, -126],
    head: [34, -172],
    hands: [
      [-84, -166],
      [30, -14],
    ],
  },
  climbing: {
    feet: [
      [-40, 8],
      [34, -10],
    ],
    knees: [
      [-22, -40],
      [46, -56],
    ],
    hip: [-2, -90],
    shoulder: [22, -158],
    head: [36, -206],
    hands: [
      [-10, -96],
      [84, -112],
    ],
  },
} satisfies Record<string, Pose>;

export interface Rider {
  pose: keyof typeof POSES;
  gear: 'skis' | 'board';
  jacket: Pair;
  trousers: string;
  helmet: Pair;
}

const line = (points: readonly Point[], colour: string, width: number) =>
  `<polyline points="${points.join(' ')}" stroke="${colour}" stroke-width="${width}"/>`;

function drawGear(gear: Rider['gear'], [back, front]: Pose['feet'], [main, shade]: Pair): string {
  const slope = (front[1] - back[1]) / (front[0] - back[0]);
  const under = (x: number, [footX, footY]: Point): Point => [x, footY + (x - footX) * slope + 14];
  if (gear === 'board') {
    return line([under(back[0] - 52, back), under(front[0] + 52, back)], main, 15);
  }
  return [back, front]
    .map((foot, index) =>
      line([under(foot[0] - 78, foot), under(foot[0] + 86, foot)], index ? main : shade, 9),
    )
    .join('');
}

/** Somebody on the snow, about 240 high, riding to the right. */
export function drawRider({ pose, gear, jacket, trousers, helmet }: Rider): string {
  const { feet, knees, hip, shoulder, head, hands }: Pose = POSES[pose];
  const [headX, headY] = head;
  const [main, shade] = jacket;
  const poles =
    gear === 'skis'
      ? hands.map(([x, y]) =>
          line(
            [
              [x, y],
              [x - 40, y + 92],
            ],
            '#3A3357',
            5,
          ),
        )
      : [];
  const leg = (side: 0 | 1) => line([hip, knees[side], feet[side]], trousers, 30);
  const arm = (side: 0 | 1, colour: string) =>
    line([shoulder, hands[side]], colour, 24) +
    `<circle cx="${hands[side][0]}" cy="${hands[side][1]}" r="14" fill="#2B2F48" stroke="none"/>`;
  return `<g fill="none" stroke-linecap="round" stroke-linejoin="round">
    ${poles.join('')}${arm(0, shade)}${drawGear(gear, feet, helmet)}${leg(0)}${leg(1)}
    ${line([hip, shoulder], main, 56)}${arm(1, main)}
    <g stroke="none">
      <circle cx="${headX}" cy="${headY}" r="32" fill="#F7C9A0"/>
      <path d="M${headX - 34} ${headY + 4}a34 34 0 0 1 68-8l-6 0h-36l-8 16z" fill="${helmet[0]}"/>
      <rect x="${headX - 8}" y="${headY - 10}" width="44" height="22" rx="11" fill="#fff"/>
      <rect x="${headX - 3}" y="${headY - 6}" width="35" height="14" rx="7" fill="${helmet[1]}"/>
    </g>
  </g>`;
}
