/*
 * Checks which media addresses are accepted for the coach "ann" and the form in which they are
 * returned; undefined means refused.
 */
import { validatePublicMediaUrl } from './coachMediaUrls';

const FOLDER = 'https://media.example/storage/v1/object/sign/coach-onboarding/ann';
const YOUTUBE = 'https://www.youtube.com/watch?v=dQw4w9WgXcQ';

// "%252e%252e" turns into ".." after two rounds of decoding. "100%25.mp4" is refused because the
// first round leaves a bare "%", on which the next round fails. The folder "ann2" shows that the
// coach id must match up to the slash, not just as a prefix.
test.each([
  ['YouTube', ` ${YOUTUBE} `, YOUTUBE],
  ['youtube', YOUTUBE.replace('www', 'm'), undefined],
  ['youtube', `${YOUTUBE}&t=42`, undefined],
  ['youtube', `${YOUTUBE}#t`, undefined],
  ['youtube', YOUTUBE.replace('https', 'http'), undefined],
  [
    'bilibili',
    'https://www.bilibili.com/video/bv1a2b3c',
    'https://www.bilibili.com/video/bv1a2b3c/',
  ],
  ['bilibili', 'https://www.bilibili.com/video/av170001/?p=2', undefined],
  ['upload', `${FOLDER}/a/b.mp4?token=t`, `${FOLDER}/a/b.mp4?token=t`],
  ['upload', `${FOLDER}/a.mp4`, undefined],
  ['upload', `${FOLDER}/%252e%252e/ben/a.mp4?token=t`, undefined],
  ['upload', `${FOLDER}/%5Ca.mp4?token=t`, undefined],
  ['upload', `${FOLDER}/100%25.mp4?token=t`, undefined],
  ['upload', `${FOLDER}2/a.mp4?token=t`, undefined],
  ['upload', FOLDER.replace('media.example', 'media.example:8443') + '/a.mp4?token=t', undefined],
  ['upload', YOUTUBE, undefined],
  ['vimeo', YOUTUBE, undefined],
])('for the source type %s, %s is normalized to %s', (sourceType, address, accepted) => {
  expect(validatePublicMediaUrl(address, sourceType, 'ann')).toBe(accepted);
});
