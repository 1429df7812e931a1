import { memo } from 'react';

import { AppText } from '@/ui/content/AppText';
import type { IconName } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';

import { ChoiceRow } from '../common/ChoiceRow';

export type Emblem = { flag: string } | { icon: IconName };

export interface PickerOption {
  value: string;
  emblem: Emblem;
  title: string;
  subtitle: string;
  /** In lower case. */
  searchText: string;
}

export function PickerEmblem({ emblem }: { emblem: Emblem }) {
  return 'flag' in emblem ? (
    <AppText aria-hidden variant="h1">
      {emblem.flag}
    </AppText>
  ) : (
    <IconDisc icon={emblem.icon} />
  );
}

interface PickerRowProps {
  option: PickerOption;
  selected: boolean;
  disabled: boolean;
  onPick: (value: string) => void;
}

export const PickerRow = memo(function PickerRow({ option, onPick, ...state }: PickerRowProps) {
  return (
    <ChoiceRow
      {...state}
      leading={<PickerEmblem emblem={option.emblem} />}
      onPress={() => onPick(option.value)}
      role="checkbox"
      subtitle={option.subtitle}
      title={option.title}
    />
  );
});
