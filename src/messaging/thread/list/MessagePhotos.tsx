import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { MediaViewer, WholePicture } from '@/ui/overlays/MediaViewer';

import type { MessageAttachment } from '../../messageTypes';
import { MessagePhoto, type ShownPhoto } from './MessagePhoto';

interface MessagePhotosProps {
  attachments: readonly MessageAttachment[];
  onLongPress: (() => void) | undefined;
}

/** Shows the photos of a message. A press opens them in full. */
export function MessagePhotos({ attachments, onLongPress }: MessagePhotosProps) {
  const { t } = useI18n();
  // The opened photos keep their URLs, although each load of the conversation returns new ones.
  const [opened, setOpened] = useState<{ photos: ShownPhoto[]; index: number | null }>();
  const photos = attachments.flatMap(({ id, url, fileName }, index) =>
    url ? { id: id || `${index} ${url}`, url, label: fileName || t('messages.preview.image') } : [],
  );
  return (
    <>
      {photos.map((photo, index) => (
        <MessagePhoto
          key={photo.id}
          onLongPress={onLongPress}
          onPress={() => setOpened({ photos, index })}
          photo={photo}
        />
      ))}
      {opened ? (
        <MediaViewer
          initialIndex={opened.index}
          items={opened.photos}
          onClose={() => setOpened({ ...opened, index: null })}
          renderItem={({ url, label }) => <WholePicture label={label} uri={url} />}
        />
      ) : null}
    </>
  );
}
