import { Notice } from '@/ui/states/Notice';

/** A neutral note that explains a rule. */
export function PolicyHint({ text }: { text: string }) {
  return <Notice text={text} tone="neutral" />;
}
