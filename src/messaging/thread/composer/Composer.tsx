import { Platform, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { Spinner } from '@/ui/states/Spinner';
import { useTheme } from '@/ui/theme';

import type { MessageThreadConfig } from '../../messageTypes';
import type { Conversation } from '../Conversation';
import { PhotoDraftRow } from './PhotoDraftRow';
import { usePhotoPicking } from './usePhotoPicking';

/**
 * The field accepts more characters than can be sent, so that users can shorten a long text
 * themselves.
 */
const SPARE_CHARACTERS = 100;
const MOST_LINES = 5;
/**
 * From this length on, the field is high enough to show the character count above the send button.
 */
const LONG_TEXT = 40;

interface BrowserKeyEvent {
  key: string;
  shiftKey: boolean;
  nativeEvent: { isComposing: boolean; keyCode: number };
  preventDefault: () => void;
}

/**
 * In a browser, Enter sends and Shift+Enter starts a new line. An Enter that confirms a word of an
 * input method does neither.
 */
const sendsOnEnter = (send: () => void): object => ({
  onKeyPress(event: BrowserKeyEvent) {
    const { isComposing, keyCode } = event.nativeEvent;
    if (event.key !== 'Enter' || event.shiftKey || isComposing || keyCode === 229) return;
    event.preventDefault();
    send();
  },
});

interface ComposerProps {
  conversation: Conversation;
  config: MessageThreadConfig;
  onSend: () => void;
}

export function Composer({ conversation, config, onSend }: ComposerProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { draft, photos } = conversation;
  const { text, sending } = useObservableState(draft.state);
  const { drafts } = useObservableState(photos.state);
  const pickPhotos = usePhotoPicking(conversation, config.maxImageBytes);
  const isTooLong = text.length > config.maxTextLength;
  const isEmpty = !text.trim() && drafts.length === 0;
  const canSend = !isEmpty && !isTooLong && !sending;

  const sendControl = (
    <View style={[styles.end, text.length > LONG_TEXT && styles.endStacked]}>
      <AppText
        color={isTooLong ? 'danger' : 'textSecondary'}
        style={styles.counter}
        variant="caption"
      >
        {`${text.length}/${config.maxTextLength}`}
      </AppText>
      <AppPressable
        aria-label={t('messages.send')}
        disabled={!canSend}
        hitSlop={4}
        onPress={onSend}
        style={styles.send}
      >
        {sending ? (
          <Spinner color={colors.textOnPrimary} label={t('messages.delivery.sending')} />
        ) : (
          <Icon color={colors.textOnPrimary} name="arrow-up" />
        )}
      </AppPressable>
    </View>
  );

  return (
    <>
      {drafts.length > 0 ? (
        <PhotoDraftRow drafts={drafts} locked={sending} onRemove={photos.remove} />
      ) : null}
      <View style={styles.row}>
        {config.features.imageMessages ? (
          <IconButton
            color={colors.actionPrimary}
            disabled={sending}
            icon="image-outline"
            label={t('messages.images.add')}
            onPress={() => void pickPhotos()}
            size={26}
            style={styles.attach}
          />
        ) : null}
        <AppTextInput
          {...(Platform.OS === 'web' && sendsOnEnter(() => canSend && onSend()))}
          invalid={isTooLong}
          aria-label={t('messages.composerPlaceholder')}
          boxStyle={styles.box}
          growsToLines={MOST_LINES}
          maxLength={config.maxTextLength + SPARE_CHARACTERS}
          multiline
          onChangeText={draft.setText}
          placeholder={t('messages.composerPlaceholder')}
          style={styles.field}
          trailing={sendControl}
          value={text}
        />
      </View>
    </>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing.space1 },
  attach: { marginLeft: -spacing.space2, marginBottom: 2 },
  field: { flex: 1 },
  box: { gap: spacing.space1, paddingRight: 5, borderRadius: 24 },
  end: {
    alignSelf: 'flex-end',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    paddingVertical: 5,
  },
  endStacked: { flexDirection: 'column', alignItems: 'flex-end', gap: 0 },
  counter: { fontSize: 11, fontVariant: ['tabular-nums'] },
  send: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    backgroundColor: colors.actionPrimary,
  },
}));
