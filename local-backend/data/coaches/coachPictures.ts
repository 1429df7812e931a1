import { Dice } from '../../core/dice';
import { stableUuid } from '../../core/stableUuid';
import { drawCertificate } from '../../drawings/certificate';
import { namesOf } from '../../drawings/colours';
import { drawPortrait } from '../../drawings/portrait';
import { drawScene, LIGHTS } from '../../drawings/scene';
import { PUBLIC_MEDIA_PATH, publicMediaFile } from '../publicMedia';
import type { Coach } from './coach';

/** A file of the project's storage that is drawn when somebody looks at it. */
export interface Picture {
  path: string;
  draw(): string;
}

const portraitName = ({ id }: Coach) => `coaches/${id}`;

/** The address of the coach's portrait, which changes with the drawing; empty without one. */
export function portraitUrl(coach: Coach): string {
  const version = coach.look && stableUuid(drawPortrait(coach.look));
  return version ? `${PUBLIC_MEDIA_PATH}${portraitName(coach)}?v=${version}` : '';
}

/**
 * What is taught in the coach's lessons, in the coach's own jacket. The app knows pictures by the
 * ending of their names, browsers by their content type.
 */
export function lessonPictures({ id, look, pictures, sport, styles }: Coach): Picture[] {
  const light = new Dice(id).deck(namesOf(LIGHTS));
  return Array.from({ length: pictures }, (_, index) => {
    const scene = {
      style: styles[index % styles.length] ?? 'piste_lessons',
      light: light(),
      gear: sport === 'single_board' || (sport === 'both' && index % 2) ? 'board' : 'skis',
      jacket: look?.jacket ?? 'blue',
    } as const;
    return { path: `coach-onboarding/${id}/${index + 1}.webp`, draw: () => drawScene(scene) };
  });
}

export const certificateKey = (index: number) => `cert-display-${index + 1}`;

export function certificatePictures({ id, name, certifications }: Coach): Picture[] {
  return certifications.map((certification, index) => ({
    path: `coach-certificates/${id}/${certificateKey(index)}.webp`,
    draw: () => drawCertificate(certification, name),
  }));
}

/** All pictures that are a coach's own. */
export function picturesOf(coach: Coach): Picture[] {
  const { look } = coach;
  const portrait = look && {
    path: publicMediaFile(portraitName(coach)),
    draw: () => drawPortrait(look),
  };
  return [...(portrait ? [portrait] : []), ...lessonPictures(coach), ...certificatePictures(coach)];
}
