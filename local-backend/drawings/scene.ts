import type { CoachSearchStyle } from '../../src/domain/coachSearch';
import { type Colour, COLOURS, MATCHES } from './colours';
import { at, drawLandscape, drawSpray, drawTree, type Light, LIGHTS } from './landscape';
import { drawRider, type Rider } from './rider';

/** A lesson in one of the teaching styles, or the village. */
export type Subject = CoachSearchStyle | 'village';

export interface Scene {
  subject: Subject;
  light: Light;
  gear: Rider['gear'];
  jacket: Colour;
}

const flag = (x: number, y: number, colour: Colour) =>
  `<path d="M${x} ${y}v-84" stroke="#3A3357" stroke-width="6" stroke-linecap="round"/>
   <path d="M${x} ${y - 84}l46 16-46 16z" fill="${COLOURS[colour][0]}"/>`;

const house = (x: number, y: number, size: number) =>
  at(
    x,
    y,
    0,
    size,
    `<path d="M-96 0v-92L0-160l96 68V0z" fill="#8A5A3C"/>
     <path d="M-62-66h40v36h-40zM22-66h40v36H22z" fill="#FFD25E"/>
     <path d="M-126-84 0-176 126-84l-18 10L0-142-108-74z" fill="#fff"/>`,
  );

/** Draws a picture for a coach's page. */
export function drawScene({ subject, light, gear, jacket }: Scene): string {
  const { snow, shadow, far } = LIGHTS[light];
  const [learner, secondLearner] = [MATCHES[jacket], MATCHES[MATCHES[jacket]]];
  const spray = drawSpray(light);
  const tree = (x: number, y: number, size: number) => drawTree(x, y, size, light);
  const rider = (pose: Rider['pose'], colour = jacket) =>
    // Climbing is only possible on skis.
    drawRider({ pose, gear: pose === 'climbing' ? 'skis' : gear, jacket: colour });

  const foregrounds: Record<Subject, () => string> = {
    piste_lessons: () => `
      <path d="M0 560c300-70 700-60 1200 40v150H0z" fill="${snow}"/>
      ${flag(250, 640, 'red')}${flag(700, 610, 'blue')}${flag(1080, 690, 'red')}
      ${at(400, 640, 0, 1.25, rider('standing'))}
      ${at(620, 668, 3, 0.72, rider('turning', learner))}
      ${at(880, 690, 4, 0.72, rider('standing', secondLearner))}`,
    carving: () => `
      <path d="M0 380c320 20 760 140 1200 330v40H0z" fill="${snow}"/>
      <path d="M0 420c180-10 210 60 150 90s10 90 230 70" stroke="${shadow}" stroke-width="12" fill="none"/>
      ${at(620, 610, 14, 1.5, spray + rider('turning'))}`,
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
      ${tree(120, 520, 1.5)}${tree(290, 500, 1)}${tree(980, 650, 1.9)}${tree(1120, 640, 1.2)}
      ${at(600, 620, 10, 1.45, spray + rider('turning') + at(120, 36, 0, 0.8, spray))}`,
    backcountry_guiding: () => `
      <path d="M0 750V660C300 600 700 520 1200 330v420z" fill="${snow}"/>
      <path d="M0 720C320 660 720 580 1200 400" stroke="${shadow}" stroke-width="10" stroke-dasharray="26 18" fill="none"/>
      ${at(330, 640, -11, 0.85, rider('climbing', learner))}
      ${at(560, 590, -13, 0.85, rider('climbing', secondLearner))}
      ${at(820, 518, -17, 1.1, rider('climbing'))}`,
    village: () => `
      <path d="M0 560c360-40 800-40 1200 10v180H0z" fill="${snow}"/>
      ${house(610, 590, 0.8)}${house(810, 630, 1)}${tree(920, 650, 1.1)}${house(1050, 690, 1.3)}
      <g fill="#fff" opacity=".6"><circle cx="640" cy="440" r="20"/><circle cx="664" cy="404" r="28"/><circle cx="640" cy="360" r="36"/></g>
      ${at(300, 690, 0, 1.4, rider('standing'))}`,
  };
  return drawLandscape(light, foregrounds[subject]());
}
