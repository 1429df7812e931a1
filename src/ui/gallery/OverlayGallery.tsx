/*
 * Lets a developer open the toasts, dialogs, filter sheet and bottom sheet by pressing buttons.
 * Toasts and dialogs are called through hooks, so they need their providers above the gallery, and
 * a dialog's answer comes back as a promise. The two sheets are instead rendered all the time and
 * shown through a `visible` flag that each example keeps itself. No choice has an effect outside
 * its own example, apart from the toast it may show.
 */
import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';

import { AppText } from '../content/AppText';
import { AppButton } from '../controls/AppButton';
import { AppTextInput } from '../controls/AppTextInput';
import { ListSearchToolbar } from '../controls/ListSearchToolbar';
import { BottomSheet } from '../overlays/BottomSheet';
import { useDialog } from '../overlays/DialogProvider';
import { SingleSelectFilterSheet } from '../overlays/SingleSelectFilterSheet';
import { useToast } from '../overlays/ToastProvider';
import { GallerySection } from './GallerySection';

/**
 * Each entry serves as the key, the button's label and the toast's variant. The labels are
 * therefore not translated.
 */
const TOASTS = ['success', 'info', 'warning', 'error'] as const;

function Toasts() {
  const { t } = useI18n();
  const toast = useToast();
  return (
    <GallerySection name="useToast">
      {TOASTS.map((variant) => (
        <AppButton
          key={variant}
          label={variant}
          onPress={() => toast.show(t('state.errorBody'), variant)}
          size="sm"
          variant="secondary"
        />
      ))}
    </GallerySection>
  );
}

/**
 * Shows three uses of `dialog.ask`: a message without actions, a confirmation with one action and
 * a menu with four. The message ignores its result, while the other two pass theirs to
 * `showAnswer`.
 */
function Dialogs() {
  const { t } = useI18n();
  const dialog = useDialog();
  const toast = useToast();
  // Shared by the message and the confirmation. The menu takes only the title, so it appears
  // without a message.
  const texts = { title: t('state.errorTitle'), message: t('globalError.message') };
  const cancelLabel = t('common.cancel');

  // Shows the `value` of the chosen action, not its translated label: choosing undo shows 'undo'.
  // An `undefined` answer shows the cancel label instead.
  const showAnswer = (answer: string | undefined) => toast.show(answer ?? cancelLabel);
  const confirm = () =>
    dialog.ask({
      ...texts,
      actions: [{ label: t('common.undo'), value: 'undo', style: 'destructive' }],
      cancelLabel,
    });
  // Only the last action has the destructive style, so that it can be compared with the plain ones
  // beside it.
  const choose = () =>
    dialog.ask({
      title: texts.title,
      actions: [
        { label: t('common.retry'), value: 'retry' },
        { label: t('common.back'), value: 'back' },
        { label: t('common.close'), value: 'close' },
        { label: t('common.undo'), value: 'undo', style: 'destructive' },
      ],
      cancelLabel,
    });
  return (
    <GallerySection name="useDialog">
      <AppButton
        label="message"
        onPress={() => void dialog.ask(texts)}
        size="sm"
        variant="secondary"
      />
      <AppButton
        label="confirmation"
        onPress={() => void confirm().then(showAnswer)}
        size="sm"
        variant="secondary"
      />
      <AppButton
        label="menu"
        onPress={() => void choose().then(showAnswer)}
        size="sm"
        variant="secondary"
      />
    </GallerySection>
  );
}

/**
 * There is no list behind the toolbar: the typed text only returns to the search field, and the
 * chosen filter only affects the count and the sheet's selection.
 */
function FilteredList() {
  const { t } = useI18n();
  const [text, setText] = useState('');
  // Only the sheet's `onClose` sets this back to false here. `onSelect` just stores the value, so
  // closing after a choice is up to the sheet.
  const [open, setOpen] = useState(false);
  // The value 'all' stands for no filter and must match the first option. It gives a filter count
  // of 0, while 'back' or 'close' gives 1.
  const [selected, setSelected] = useState('all');
  return (
    <GallerySection name="ListSearchToolbar, SingleSelectFilterSheet">
      <ListSearchToolbar
        activeFilterCount={selected === 'all' ? 0 : 1}
        clearLabel={t('common.undo')}
        filterLabel={t('state.emptyTitle')}
        onChangeText={setText}
        onClear={() => setText('')}
        onFilterPress={() => setOpen(true)}
        placeholder={t('state.emptyBody')}
        value={text}
      />
      <SingleSelectFilterSheet
        closeLabel={t('common.close')}
        onClose={() => setOpen(false)}
        onSelect={setSelected}
        options={[
          { value: 'all', label: t('common.retry') },
          { value: 'back', label: t('common.back') },
          { value: 'close', label: t('common.close') },
        ]}
        selectedValue={selected}
        title={t('state.emptyTitle')}
        visible={open}
      />
    </GallerySection>
  );
}

/**
 * Fills the sheet with a field, a button and twelve paragraphs, to show how it handles long
 * content above a fixed footer. The error button raises a toast while the sheet is open, so that
 * the two can be seen together.
 */
function Sheet() {
  const { t } = useI18n();
  const toast = useToast();
  const [open, setOpen] = useState(false);
  // Used by both footer buttons and by the sheet's own `onClose`, so that each way out ends in the
  // same state.
  const close = () => setOpen(false);
  return (
    <GallerySection name="BottomSheet">
      <AppButton label="sheet" onPress={() => setOpen(true)} size="sm" variant="secondary" />
      <BottomSheet
        closeLabel={t('common.close')}
        footer={
          <>
            <AppButton label={t('common.cancel')} onPress={close} variant="secondary" />
            <AppButton label={t('common.retry')} onPress={close} />
          </>
        }
        onClose={close}
        subtitle={t('state.emptyBody')}
        title={t('state.emptyTitle')}
        visible={open}
      >
        <AppTextInput label={t('common.appName')} />
        <AppButton
          label="error"
          onPress={() => toast.show(t('state.errorBody'), 'error')}
          size="sm"
          variant="secondary"
        />
        {Array.from({ length: 12 }, (_, index) => (
          <AppText key={index}>{t('globalError.message')}</AppText>
        ))}
      </BottomSheet>
    </GallerySection>
  );
}

/**
 * Each example has its own state, so opening one sheet does not render the other examples again.
 */
export function OverlayGallery() {
  return (
    <>
      <Toasts />
      <Dialogs />
      <FilteredList />
      <Sheet />
    </>
  );
}
