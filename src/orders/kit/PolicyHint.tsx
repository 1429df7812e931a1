import { Notice } from '@/ui/states/Notice';

/** A quiet word on how things work. */
export function PolicyHint({ text }: { text: string }) {
  return <Notice text={text} tone="neutral" />;
}
