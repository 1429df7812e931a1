import { type Colour, COLOURS, MATCHES } from './colours';

type Point = [x: number, y: number];
/** The positions of a joint at the back and at the front. */
type Joints = [backX: number, backY: number, frontX: number, frontY: number];

/** The positions of the joints. The origin lies between the feet. */
interface Pose {
  feet: Joints;
  knees: Joints;
  hands: Joints;
  hip: Point;
  shoulder: Point;
  head: Point;
}

const POSES = {
  standing: {
    feet: [-14, 0, 18, 0],
    knees: [-12, -44, 16, -44],
    hands: [-56, -108, 62, -220],
    hip: [0, -86],
    shoulder: [2, -156],
    head: [6, -206],
  },
  turning: {
    feet: [-26, 0, 22, 0],
    knees: [16, -42, 56, -42],
    hands: [-34, -122, 104, -92],
    hip: [-14, -72],
    shoulder: [36, -126],
    head: [62, -168],
  },
  pressing: {
    feet: [-46, 0, 34, -22],
    knees: [-54, -50, 16, -66],
    hands: [-104, -150, 52, -172],
    hip: [-40, -92],
    shoulder: [-30, -160],
    head: [-22, -210],
  },
  flying: {
    feet: [-40, 0, 40, -10],
    knees: [-52, -46, 44, -58],
    hands: [-84, -166, 30, -14],
    hip: [-18, -70],
    shoulder: [14, -126],
    head: [34, -172],
  },
  climbing: {
    feet: [-40, 8, 34, -10],
    knees: [-22, -40, 46, -56],
    hands: [-10, -96, 84, -112],
    hip: [-2, -90],
    shoulder: [22, -158],
    head: [36, -206],
  },
} satisfies Record<string, Pose>;

export interface Rider {
  pose: keyof typeof POSES;
  gear: 'skis' | 'board';
  jacket: Colour;
}

const line = (colour: string, width: number, ...points: number[]) =>
  `<polyline points="${points.join(' ')}" stroke="${colour}" stroke-width="${width}"/>`;

const glove = (x: number, y: number) =>
  `<circle cx="${x}" cy="${y}" r="14" fill="#2B2F48" stroke="none"/>`;

function drawGear(gear: Rider['gear'], feet: Joints, colour: Colour): string {
  const [backX, backY, frontX, frontY] = feet;
  const slope = (frontY - backY) / (frontX - backX);
  const [main, shade] = COLOURS[colour];
  const under = (from: number, to: number, footX: number, footY: number) =>
    [from, to].flatMap((x) => [x, footY + (x - footX) * slope + 14]);
  if (gear === 'board') {
    return line(main, 15, ...under(backX - 52, frontX + 52, backX, backY));
  }
  return (
    line(shade, 9, ...under(backX - 78, backX + 86, backX, backY)) +
    line(main, 9, ...under(frontX - 78, frontX + 86, frontX, frontY))
  );
}

/** Draws a rider who faces right, about 240 pixels high. */
export function drawRider({ pose, gear, jacket }: Rider): string {
  const { feet, knees, hands, hip, shoulder, head }: Pose = POSES[pose];
  const [main, shade] = COLOURS[jacket];
  const helmet = MATCHES[jacket];
  const [helmetColour, lens] = COLOURS[helmet];
  const trousers = jacket === 'night' ? '#8A93B8' : '#383E60';
  const [backHand, frontHand]: [Point, Point] = [
    [hands[0], hands[1]],
    [hands[2], hands[3]],
  ];
  const pole = ([x, y]: Point) => (gear === 'skis' ? line('#3A3357', 5, x, y, x - 40, y + 92) : '');
  return `<g fill="none" stroke-linecap="round" stroke-linejoin="round">
    ${pole(backHand)}${pole(frontHand)}
    ${line(shade, 24, ...shoulder, ...backHand)}${glove(...backHand)}
    ${drawGear(gear, feet, helmet)}
    ${line(trousers, 30, ...hip, knees[0], knees[1], feet[0], feet[1])}
    ${line(trousers, 30, ...hip, knees[2], knees[3], feet[2], feet[3])}
    ${line(main, 56, ...hip, ...shoulder)}
    ${line(main, 24, ...shoulder, ...frontHand)}${glove(...frontHand)}
    <g stroke="none" transform="translate(${head.join(' ')})">
      <circle r="32" fill="#F7C9A0"/>
      <path d="M-34 4a34 34 0 0 1 68-8h-42l-8 16z" fill="${helmetColour}"/>
      <rect x="-8" y="-10" width="44" height="22" rx="11" fill="#fff"/>
      <rect x="-3" y="-6" width="35" height="14" rx="7" fill="${lens}"/>
    </g>
  </g>`;
}
