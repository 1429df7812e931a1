import { useCallback, useState } from 'react';
import { Platform } from 'react-native';

import type { AccountProfileChanges } from '@/accountApi/profileApi';
import { useI18n } from '@/i18n/I18nProvider';
import type { ScreenProps } from '@/navigation/routes';
import { Card } from '@/ui/content/Card';
import { AppButton } from '@/ui/controls/AppButton';
import { LinkRow } from '@/ui/controls/LinkRow';
import { createStyles } from '@/ui/createStyles';
import { ActionBar } from '@/ui/layout/ActionBar';
import { FormScreen } from '@/ui/layout/FormScreen';
import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';
import { Notice } from '@/ui/states/Notice';

import { useAccountCopy } from '../copy/accountCopy';
import { AvatarPickerModal } from './AvatarPickerModal';
import { ContactCard } from './contact/ContactCard';
import { IdentityCard } from './IdentityCard';
import { NameCard } from './NameCard';
import { useProfileEditor } from './useProfileEditor';

export function EditProfileScreen({ navigation }: ScreenProps<'AccountTab', 'EditProfile'>) {
  const c = useAccountCopy();
  const { locale } = useI18n();
  const styles = useStyles();
  const { editor, profile, isCoach, name, ...form } = useProfileEditor();
  const [choosingAvatar, setChoosingAvatar] = useState(false);
  const merge = useCallback((changes: AccountProfileChanges) => editor.merge(changes), [editor]);

  if (!profile) {
    if (form.loading) return <LoadingBlocks heights={[116, 92, 190]} />;
    return <LoadFailure description={c.loadFailed} onRetry={editor.retry} title={c.profileTitle} />;
  }
  const saveBar = form.hasChanges ? (
    <ActionBar>
      <AppButton
        disabled={!form.canSave}
        label={form.saving ? c.saving : c.save}
        loading={form.saving}
        onPress={() => void editor.save(locale)}
      />
    </ActionBar>
  ) : null;
  return (
    <FormScreen
      footer={saveBar}
      keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'on-drag'}
      style={styles.page}
    >
      <IdentityCard
        avatar={form.shownAvatar}
        isCoach={isCoach}
        name={isCoach ? profile.publicName || profile.displayName : name.trim()}
        onEditPhoto={() => setChoosingAvatar(true)}
        uploading={form.upload !== undefined}
      />
      {form.failedUpload ? (
        <Notice
          action={{ label: c.retryUpload, onPress: () => void editor.retryUpload() }}
          icon="alert-circle-outline"
          text={c.uploadRestored}
          tone="danger"
        />
      ) : null}
      {isCoach ? (
        <Card>
          <LinkRow
            icon="person-circle-outline"
            onPress={() => navigation.navigate('CoachProfileManagement')}
            subtitle={profile.publicName || c.notAdded}
            title={c.publicName}
          />
        </Card>
      ) : (
        <NameCard isMissing={form.lacksName} name={name} onChange={editor.setName} />
      )}
      <ContactCard onChanged={merge} profile={profile} />
      <AvatarPickerModal
        isCoach={isCoach}
        onClose={() => setChoosingAvatar(false)}
        onSelect={(path) => {
          setChoosingAvatar(false);
          editor.chooseSystemAvatar(path);
        }}
        onUpload={() => {
          setChoosingAvatar(false);
          void editor.pickPhoto();
        }}
        open={choosingAvatar}
        selected={form.shownAvatar}
      />
    </FormScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({ page: { gap: spacing.space4 } }));
