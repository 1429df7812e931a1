import { type AvatarAsset, uploadAccountAvatar } from '@/accountApi/avatarApi';
import {
  type AccountProfile,
  type AccountProfileChanges,
  fetchAccountProfile,
  mergeAccountProfile,
  saveAccountProfile,
} from '@/accountApi/profileApi';
import { photoPicker } from '@/platform/media/photoPicker';
import { ObservableState } from '@/runtime/ObservableState';
import { RecordLoader } from '@/runtime/RecordLoader';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

interface ProfileForm {
  profile?: AccountProfile | undefined;
  loading: boolean;
  name: string;
  /** The avatar that will be saved; never a local file. */
  avatarUrl: string | null;
  /** A photo that is being uploaded, shown in place of the avatar. */
  upload?: AvatarAsset | undefined;
  failedUpload?: AvatarAsset | undefined;
  saving: boolean;
}

type ProfileNotice = 'saved' | 'saveFailed' | 'uploadFailed';
type NoticeListener = (notice: ProfileNotice, thrown?: unknown) => void;

/** Derives from the form what has changed and whether it can be saved. */
export function evaluateProfileForm({ profile, name, avatarUrl, upload }: ProfileForm) {
  const isCoach = profile?.role === 'coach';
  const shownAvatar = upload?.uri ?? avatarUrl;
  const changedFields = [
    profile && !isCoach && name.trim() !== profile.displayName && 'display_name',
    profile && shownAvatar !== profile.avatarUrl && 'avatar_url',
  ].filter(Boolean);
  const lacksName = !isCoach && !name.trim();
  const hasChanges = changedFields.length > 0;
  return {
    isCoach,
    shownAvatar,
    changedFields,
    lacksName,
    hasChanges,
    canSave: hasChanges && !lacksName && !upload,
  };
}

/** The state of editing a profile. When several avatars are chosen, only the last one is used. */
export class ProfileEditor {
  readonly state = new ObservableState<ProfileForm>({
    loading: true,
    name: '',
    avatarUrl: null,
    saving: false,
  });
  private readonly loader = new RecordLoader<AccountProfile>((profile) => this.follow(profile));
  private notify: NoticeListener | undefined;
  private picking = false;

  /** Returns a function that removes the listener. */
  onNotice(listener: NoticeListener): () => void {
    this.notify = listener;
    return () => {
      this.notify = undefined;
    };
  }

  readonly load = async (): Promise<void> => {
    await this.loader.refresh(fetchAccountProfile);
    this.state.change({ loading: false });
  };

  readonly retry = (): void => {
    this.state.change({ loading: true });
    void this.load();
  };

  /** Shows a newer profile, but keeps what the user has changed since the earlier one. */
  private follow(profile: AccountProfile): void {
    const { profile: earlier, name, avatarUrl, saving } = this.state.read();
    // The response to the save will be newer.
    if (saving) return;
    const isNameEdited = earlier && name !== earlier.displayName;
    const isAvatarEdited = earlier && avatarUrl !== earlier.avatarUrl;
    this.state.change({
      profile,
      name: isNameEdited ? name : profile.displayName,
      avatarUrl: isAvatarEdited ? avatarUrl : profile.avatarUrl,
    });
  }

  readonly setName = (name: string): void => this.state.change({ name });

  readonly chooseSystemAvatar = (avatarUrl: string): void =>
    this.state.change({ avatarUrl, upload: undefined, failedUpload: undefined });

  readonly pickPhoto = async (): Promise<void> => {
    if (this.picking) return;
    this.picking = true;
    const photo = await this.askForPhoto();
    this.picking = false;
    if (photo) await this.upload(photo);
  };

  readonly retryUpload = async (): Promise<void> => {
    const { failedUpload } = this.state.read();
    if (failedUpload) await this.upload(failedUpload);
  };

  readonly save = async (preferredLanguage: string): Promise<void> => {
    const form = this.state.read();
    const { canSave, changedFields } = evaluateProfileForm(form);
    if (!canSave || form.saving) return;
    this.state.change({ saving: true });
    // The user may leave during the request, but must still be told the result.
    const { notify } = this;
    // Coaches have no field for this name. If it is empty, it is left out and stays unchanged.
    const displayName = form.name.trim();
    const response = await saveAccountProfile({
      ...(displayName && { displayName }),
      avatarUrl: form.avatarUrl,
      preferredLanguage,
    });
    // If the response was lost, only the newest profile tells whether the changes are stored.
    const newest = response.ok ? undefined : await fetchAccountProfile();
    if (response.ok) this.merge(response.data);
    this.state.change({ saving: false });
    if (newest?.ok) this.loader.take(newest.data);
    const isSaved =
      response.ok || (newest?.ok && !evaluateProfileForm(this.state.read()).hasChanges);
    if (isSaved) {
      trackMobileEvent('profile_updated', { changed_field_names: changedFields.join(',') });
    }
    notify?.(isSaved ? 'saved' : 'saveFailed');
  };

  /** Applies changes that the server has stored, and ignores a profile requested before them. */
  merge(changes: AccountProfileChanges): void {
    const { profile } = this.state.read();
    if (!profile) return;
    this.loader.close();
    this.state.change({ profile: mergeAccountProfile(profile, changes) });
  }

  private async askForPhoto(): Promise<AvatarAsset | undefined> {
    try {
      const [photo] = await photoPicker.pick({ crop: 'rectangle', quality: 0.35, base64: true });
      return photo;
    } catch (thrown) {
      return void this.notify?.('uploadFailed', thrown);
    }
  }

  private async upload({ uri, base64, fileName, mimeType }: AvatarAsset): Promise<void> {
    const upload = { uri, base64, fileName, mimeType };
    this.state.change({ upload, failedUpload: undefined });
    const response = await uploadAccountAvatar(upload);
    const isCurrent = this.state.read().upload === upload;
    if (response.ok || !isCurrent) void photoPicker.discard(upload);
    if (!isCurrent) return;
    if (response.ok) return this.state.change({ upload: undefined, avatarUrl: response.publicUrl });
    this.state.change({ upload: undefined, failedUpload: upload });
    this.notify?.('uploadFailed');
  }
}
