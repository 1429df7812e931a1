import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { Dice } from '../../core/Dice';
import { stableUuid } from '../../core/stableUuid';
import type { StoredFile } from '../../core/storedFile';
import { drawCertificate } from '../../drawings/certificate';
import { namesOf } from '../../drawings/colours';
import { LIGHTS } from '../../drawings/landscape';
import { drawPortrait } from '../../drawings/portrait';
import { drawScene, type Scene, type Subject } from '../../drawings/scene';
import { PUBLIC_MEDIA_PATH, publicMediaFile } from '../publicMedia';
import { type Coach, INTRO_SLOT, type Medium } from './coach';

/** A file in the project's storage that is generated when it is requested. */
interface CoachFile {
  path: string;
  make(): StoredFile;
}

const picture = (path: string, draw: () => string): CoachFile => ({
  path,
  make: () => ({ type: 'image/svg+xml', bytes: new TextEncoder().encode(draw()) }),
});

const portraitName = ({ id }: Coach) => `coaches/${id}`;

/**
 * The URL of the coach's portrait. It changes with the drawing, so that no old one stays cached.
 * Empty if there is no portrait.
 */
export function portraitUrl(coach: Coach): string {
  if (coach.avatarUrl) return coach.avatarUrl;
  const version = coach.look && stableUuid(drawPortrait(coach.look));
  return version ? `${PUBLIC_MEDIA_PATH}${portraitName(coach)}?v=${version}` : '';
}

// The app recognises uploads by their file extension, browsers by their content type.
export const uploadPath = ({ id }: Coach, name: string) => `coach-onboarding/${id}/${name}`;

/** Drawings of the coach's lessons and of the village, with the coach's jacket in each. */
function lessonPictures(coach: Coach): CoachFile[] {
  const dice = new Dice(coach.id);
  const light = dice.deck(namesOf(LIGHTS));
  const subject = dice.deck<Subject>([...coach.styles, 'village']);
  return Array.from({ length: coach.pictures }, (_, index) => {
    const isOnBoard = coach.sport === 'single_board' || (coach.sport === 'both' && index % 2 === 1);
    const scene: Scene = {
      subject: subject(),
      light: light(),
      gear: isOnBoard ? 'board' : 'skis',
      jacket: coach.look?.jacket ?? 'blue',
    };
    return picture(uploadPath(coach, `${index + 1}.webp`), () => drawScene(scene));
  });
}

const uploadedIntro = (coach: Coach): CoachFile => ({
  path: uploadPath(coach, 'intro.mp4'),
  make: () => ({
    type: 'video/mp4',
    bytes: new Uint8Array(readFileSync(join(__dirname, 'intro.mp4'))),
  }),
});

const SAMPLE_MEDIA_TIME = Date.UTC(2025, 0, 15);

function sampleMedia(coach: Coach): Medium[] {
  const medium = (slot: number, source: Medium['source'], location: string): Medium => ({
    id: `${coach.id}-${slot || 'intro'}`,
    slot,
    source,
    location,
    review: 'approved',
    updatedAt: SAMPLE_MEDIA_TIME,
  });
  const photos = lessonPictures(coach).map(({ path }, index) => medium(index + 1, 'upload', path));
  const { introVideo: video } = coach;
  if (!video) return photos;
  const location = video.site === 'upload' ? uploadedIntro(coach).path : video.url;
  return [medium(INTRO_SLOT, video.site, location), ...photos];
}

/**
 * The intro video and the lesson photos, sorted by slot, including those that learners cannot see.
 */
export function mediaOf(coach: Coach): Medium[] {
  coach.media ??= sampleMedia(coach);
  return coach.media.sort((a, b) => a.slot - b.slot);
}

export const publishedMediaOf = (coach: Coach) =>
  mediaOf(coach).filter(({ review }) => review === 'approved');

export const certificateKey = (index: number) => `cert-display-${index + 1}`;

export const certificatePictures = ({ id, name, certifications }: Coach): CoachFile[] =>
  certifications.map((certification, index) =>
    picture(`coach-certificates/${id}/${certificateKey(index)}.webp`, () =>
      drawCertificate(certification, name),
    ),
  );

/** All generated files of a coach. */
export function filesOf(coach: Coach): CoachFile[] {
  const { look } = coach;
  const files = [uploadedIntro(coach), ...lessonPictures(coach), ...certificatePictures(coach)];
  if (look) files.push(picture(publicMediaFile(portraitName(coach)), () => drawPortrait(look)));
  return files;
}
