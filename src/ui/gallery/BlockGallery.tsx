/*
 * Shows the small building blocks of a card in two gallery sections that react to presses. One
 * `tone` is shared by both sections, so a press on a chip or tab recolours the pill, the notice,
 * the title and the rows together. A second state, `checked`, links the check row to the progress
 * bar. Nothing is loaded or saved, and both states start afresh when the component is mounted
 * again.
 */
import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';

import { AppText } from '../content/AppText';
import { Avatar } from '../content/Avatar';
import { IconRow } from '../content/IconRow';
import { SectionTitle } from '../content/SectionTitle';
import { StatusPill } from '../content/StatusPill';
import { ValueRow } from '../content/ValueRow';
import { CheckRow } from '../controls/CheckRow';
import { Chip } from '../controls/Chip';
import { LinkRow } from '../controls/LinkRow';
import { SegmentedTabs } from '../controls/SegmentedTabs';
import { Rail } from '../lists/Rail';
import { Notice } from '../states/Notice';
import { ProgressBar } from '../states/ProgressBar';
import type { Tone } from '../theme';
import { GallerySection } from './GallerySection';

/**
 * The chips offer all five tones, but the tabs take only the first three through `slice(0, 3)`:
 * success, warning and danger. With `info` or `neutral` chosen, `selected` therefore matches no
 * tab. Reordering this list changes which tones get a tab.
 */
const TONES: Tone[] = ['success', 'warning', 'danger', 'info', 'neutral'];

/** The components that make up the cards of a page. */
export function BlockGallery() {
  const { t } = useI18n();
  // Exactly one tone is set at any time: pressing the active chip sets the same tone again and
  // does not clear it, although the chips have the checkbox role.
  const [tone, setTone] = useState<Tone>('success');
  // Drives the progress bar as well as the check row: 40 percent while unchecked, 100 once
  // checked.
  const [checked, setChecked] = useState(false);
  return (
    <>
      <GallerySection name="Chip, SegmentedTabs, StatusPill, Notice">
        <Rail>
          {TONES.map((name) => (
            <Chip
              key={name}
              active={name === tone}
              label={name}
              onPress={() => setTone(name)}
              role="checkbox"
            />
          ))}
        </Rail>
        <SegmentedTabs
          onSelect={setTone}
          selected={tone}
          tabs={TONES.slice(0, 3).map((value) => ({ value, label: value }))}
        />
        <StatusPill label={tone} tone={tone} />
        <Notice text={t('orders.detail.resortLocalTime')} tone={tone} />
      </GallerySection>
      <GallerySection name="SectionTitle, IconRow, ValueRow, LinkRow, CheckRow, ProgressBar">
        <SectionTitle
          icon="cash-outline"
          title={t('orders.detail.priceDetails')}
          tone={tone}
          trailing={<Avatar uri={null} />}
          variant="h3"
        />
        <IconRow icon="time-outline" tone={tone}>
          <AppText>{t('orders.detail.resortLocalTime')}</AppText>
        </IconRow>
        <ValueRow label={t('orders.detail.subtotal')} value="¥45,000" />
        <ValueRow label={t('orders.detail.payable')} strong value="¥44,500" />
        <LinkRow icon="help-circle-outline" title={t('orders.detail.helpLink')} tone={tone} />
        <CheckRow checked={checked} label={t('orders.detail.note')} onChange={setChecked} />
        <ProgressBar label={t('orders.detail.refundProgress')} percent={checked ? 100 : 40} />
      </GallerySection>
    </>
  );
}
