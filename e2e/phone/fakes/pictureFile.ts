const SIGNATURES: Record<string, string> = {
  'image/jpeg': '\xff\xd8\xff\xe0',
  'image/png': '\x89PNG\r\n\x1a\n',
  'image/webp': 'RIFF\0\0\0\0WEBP',
  'image/heic': '\0\0\0\x18ftypheic',
};
const PICTURE = '\0picture:';

/** A fake picture file: the first bytes of its type, then its metadata and a name for the picture. */
export function pictureFile(mimeType: string, picture: string, metadata = ''): Buffer {
  return Buffer.from(`${SIGNATURES[mimeType]}${metadata}${PICTURE}${picture}`, 'latin1');
}

export function pictureIn(file: Buffer | undefined): string {
  const [, picture] = file?.toString('latin1').split(PICTURE) ?? [];
  if (picture === undefined) throw new Error('Loading bitmap failed');
  return picture;
}

export const metadataIn = (file: Buffer) => file.toString('latin1').split(PICTURE)[0] ?? '';
