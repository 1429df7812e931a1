import { AppText, type AppTextProps } from '@/ui/content/AppText';

export function Caption(text: AppTextProps) {
  return <AppText color="textSecondary" variant="caption" {...text} />;
}
