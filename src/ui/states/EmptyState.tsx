import type { ReactNode } from 'react';

import type { IconName } from '../content/Icon';
import { StateMessage } from './StateMessage';

interface EmptyStateProps {
  /** An icon for the kind of content that is missing. */
  icon?: IconName | undefined;
  title: string;
  description?: string | undefined;
  /** The button is shown only with both a label and an action. */
  actionLabel?: string | undefined;
  onAction?: (() => void) | undefined;
  /** Shown below the rest. */
  children?: ReactNode;
}

export function EmptyState({
  icon = 'file-tray-outline',
  actionLabel,
  onAction,
  ...message
}: EmptyStateProps) {
  const action = actionLabel && onAction ? { label: actionLabel, onPress: onAction } : undefined;
  return <StateMessage {...message} action={action} icon={icon} tone="info" />;
}
