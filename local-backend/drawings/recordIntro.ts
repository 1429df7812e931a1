// Records the sample coach's intro video again: npx tsx local-backend/drawings/recordIntro.ts
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { chromium } from '@playwright/test';

import { findChromium } from '../../scripts/support/findChromium';
import { at, drawLandscape, drawSpray, drawTree } from './landscape';
import { drawRider } from './rider';

const TARGET = join(__dirname, '..', 'data', 'coaches', 'intro.mp4');
const FRAMES = 120;
const FRAME_MS = 50;
const TURNS = 4;

/** One frame of a rider linking turns, seen from below, with trees passing by. */
function drawFrame(_: unknown, frame: number): string {
  const progress = frame / FRAMES;
  const phase = progress * TURNS * 2 * Math.PI;
  const trees = Array.from({ length: 8 }, (__, index) => ({
    side: index % 2 ? 1 : -1,
    distance: (index / 8 + progress * 2) % 1,
  }))
    .sort((a, b) => b.distance - a.distance)
    .map(({ side, distance }) =>
      drawTree(600 + side * (640 - 200 * distance), 960 - 380 * distance, 1.8 - distance, 'noon'),
    );
  const rider = drawSpray('noon') + drawRider({ pose: 'turning', gear: 'skis', jacket: 'blue' });
  const direction = Math.cos(phase) > 0 ? 1 : -1;
  return drawLandscape(
    'noon',
    `<path d="M0 560c300-50 900-50 1200 0v190H0z" fill="#fff"/>${trees.join('')}
    <g transform="translate(${600 + 240 * Math.sin(phase)} 650) scale(${direction * 1.3} 1.3)">
      ${at(0, 0, 4 + 12 * Math.abs(Math.cos(phase)), 1, rider)}
    </g>`,
  );
}

/** Runs in the browser page, and records the frames as a video. */
async function film({ frames, frameMs }: { frames: string[]; frameMs: number }) {
  const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 400 });
  const pictures = await Promise.all(
    frames.map(async (frame) => {
      const picture = new Image(640, 400);
      picture.src = `data:image/svg+xml,${encodeURIComponent(frame)}`;
      await picture.decode();
      return picture;
    }),
  );
  const recorder = new MediaRecorder(canvas.captureStream(), {
    mimeType: 'video/mp4;codecs=avc1.42E01E',
    videoBitsPerSecond: 400_000,
  });
  const recorded = new Promise<Blob>((resolve) => {
    recorder.ondataavailable = ({ data }) => resolve(data);
  });
  recorder.start();
  for (const picture of pictures) {
    canvas.getContext('2d')?.drawImage(picture, 0, 0, 640, 400);
    await new Promise((resolve) => setTimeout(resolve, frameMs));
  }
  recorder.stop();
  return [...new Uint8Array(await (await recorded).arrayBuffer())];
}

async function main(): Promise<void> {
  const executablePath = findChromium();
  const browser = await chromium.launch({ ...(executablePath && { executablePath }) });
  const page = await browser.newPage();
  const frames = Array.from({ length: FRAMES }, drawFrame);
  writeFileSync(TARGET, Buffer.from(await page.evaluate(film, { frames, frameMs: FRAME_MS })));
  await browser.close();
}

void main();
