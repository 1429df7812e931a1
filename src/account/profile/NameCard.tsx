import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { AppTextInput } from '@/ui/controls/AppTextInput';

import { useAccountCopy } from '../copy/accountCopy';

const MAX_NAME = 100;

interface NameCardProps {
  name: string;
  isMissing: boolean;
  onChange: (name: string) => void;
}

export function NameCard({ name, isMissing, onChange }: NameCardProps) {
  const c = useAccountCopy();
  return (
    <Card>
      <SectionTitle
        icon="person-outline"
        subtitle={c.nameHint}
        title={c.displayName}
        trailing={
          <AppText color="textSecondary" variant="caption">{`${name.length}/${MAX_NAME}`}</AppText>
        }
        variant="h3"
      />
      <AppTextInput
        aria-label={c.displayName}
        autoCapitalize="words"
        error={isMissing ? c.nameRequired : undefined}
        maxLength={MAX_NAME}
        onChangeText={onChange}
        returnKeyType="done"
        submitBehavior="blurAndSubmit"
        value={name}
      />
    </Card>
  );
}
