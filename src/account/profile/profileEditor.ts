/*
 * Holds the state of the profile form and carries out its work: loading, choosing or uploading an
 * avatar, and saving. The stored profile is kept beside the edited values, and the difference
 * between them decides what counts as a change. An uploaded photo becomes part of the form only
 * once the server has given its address, so saving waits for a running upload. Outcomes that the
 * user should hear about go to one listener.
 */
import { photoPicker } from '@/platform/media/photoPicker';
import { heldState } from '@/runtime/heldState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import {
  type AccountProfile,
  type AccountProfileChanges,
  type AvatarAsset,
  fetchAccountProfile,
  mergeAccountProfile,
  saveAccountProfile,
  uploadAccountAvatar,
} from '@/session/accountService';

interface ProfileForm {
  profile?: AccountProfile | undefined;
  loading: boolean;
  name: string;
  /** What the next save sends: never a file on the device. */
  avatarUrl: string | null;
  /** Shows in the avatar's place while it is on its way. */
  upload?: AvatarAsset | undefined;
  /**
   * The photo of the last failed upload, kept so that `retryUpload` can send it again without
   * another pick.
   */
  failedUpload?: AvatarAsset | undefined;
  saving: boolean;
}

type ProfileNotice = 'saved' | 'saveFailed' | 'uploadFailed' | 'photosRefused';

/** What follows from the form as it stands. */
export function judgeProfileForm({ profile, name, avatarUrl, upload }: ProfileForm) {
  const isCoach = profile?.role === 'coach';
  // A photo on its way counts as a change before it has an address. With an upload running,
  // `hasChanges` is therefore normally true while `canSave` is false.
  const shownAvatar = upload?.uri ?? avatarUrl;
  // The `false` and `undefined` entries are filtered out, so before the profile has loaded the
  // list is empty. The name is compared trimmed: "Ann " against a stored "Ann" is no change.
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

/** The profile while it is being changed. Of several choices of an avatar, the newest counts. */
export class ProfileEditor {
  readonly state = heldState<ProfileForm>({
    loading: true,
    name: '',
    avatarUrl: null,
    saving: false,
  });
  /**
   * Holds a single listener; registering another replaces the one before.
   */
  private tell: ((notice: ProfileNotice) => void) | undefined;
  private readonly purpose: string;
  /**
   * True from asking for access until the picker has closed, so a second tap cannot open another
   * picker.
   */
  private picking = false;

  constructor(userId: string) {
    this.purpose = `account-avatar:${userId}`;
  }

  /** Gives how to stop listening. */
  onNotice(listener: (notice: ProfileNotice) => void): () => void {
    this.tell = listener;
    return () => {
      this.tell = undefined;
    };
  }

  load = async (): Promise<void> => {
    this.state.change({ loading: true });
    const answer = await fetchAccountProfile();
    if (!answer.ok) return this.state.change({ loading: false });
    const profile = answer.data;
    const { displayName: name, avatarUrl } = profile;
    // Replaces the edited name and avatar as well, so loading again drops changes that have not
    // been saved.
    this.state.change({ loading: false, profile, name, avatarUrl });
    // Comes after the loaded values are set; otherwise they could overwrite the address of a photo
    // that had finished uploading.
    const [interrupted] = await photoPicker.takeInterrupted(this.purpose);
    if (interrupted) await this.upload(interrupted);
  };

  setName = (name: string): void => this.state.change({ name });

  /**
   * Clearing `upload` also outdates a request still running: when its answer comes, `upload` no
   * longer finds its own photo in the state and leaves the system avatar in place.
   */
  chooseSystemAvatar = (avatarUrl: string): void =>
    this.state.change({ avatarUrl, upload: undefined, failedUpload: undefined });

  pickPhoto = async (): Promise<void> => {
    if (this.picking) return;
    this.picking = true;
    const photo = await this.askForPhoto();
    // Released before the upload starts, so another photo can be chosen while this one is still
    // being sent.
    this.picking = false;
    if (photo) await this.upload(photo);
  };

  retryUpload = async (): Promise<void> => {
    const { failedUpload } = this.state.read();
    if (failedUpload) await this.upload(failedUpload);
  };

  save = async (preferredLanguage: string): Promise<void> => {
    const form = this.state.read();
    const { canSave, changedFields } = judgeProfileForm(form);
    if (!canSave || form.saving) return;
    this.state.change({ saving: true });
    // The user may leave without a question now, and must still hear how it ended.
    const { tell } = this;
    // A coach has no field for the name, which may be empty: it then stays as it is.
    const displayName = form.name.trim();
    // An empty name spreads nothing, so the request has no `displayName` field at all. The avatar
    // is the one in the form when saving began, not one chosen during the request.
    const answer = await saveAccountProfile({
      ...(displayName && { displayName }),
      avatarUrl: form.avatarUrl,
      preferredLanguage,
    });
    // Merging replaces only the stored profile, not the edited fields. A name typed during the
    // request stays and is compared with the new profile.
    if (answer.ok) {
      this.merge(answer.data);
      trackMobileEvent('profile_updated', { changed_field_names: changedFields.join(',') });
    }
    // Follows the merge, so that no state in between has `saving` off while the old profile still
    // makes the saved values look like changes.
    this.state.change({ saving: false });
    tell?.(answer.ok ? 'saved' : 'saveFailed');
  };

  /** Takes over what the server has stored. */
  merge(changes: AccountProfileChanges): void {
    const { profile } = this.state.read();
    if (profile) this.state.change({ profile: mergeAccountProfile(profile, changes) });
  }

  private async askForPhoto(): Promise<AvatarAsset | undefined> {
    if (!(await photoPicker.requestAccess())) return void this.tell?.('photosRefused');
    try {
      const { purpose } = this;
      const [photo] = await photoPicker.pick({
        crop: 'rectangle',
        quality: 0.35,
        base64: true,
        purpose,
      });
      return photo;
    } catch {
      return void this.tell?.('uploadFailed');
    }
  }

  private async upload({ uri, base64, fileName, mimeType }: AvatarAsset): Promise<void> {
    // A new object for every call, even when the same photo is retried, because its identity tells
    // this upload from a later one.
    const upload = { uri, base64, fileName, mimeType };
    this.state.change({ upload, failedUpload: undefined });
    const answer = await uploadAccountAvatar(upload);
    const isCurrent = this.state.read().upload === upload;
    // The photo is discarded once it is stored or superseded. A current upload that failed keeps
    // it, since `retryUpload` needs it.
    if (answer.ok || !isCurrent) void photoPicker.discard(upload);
    // Example: photo A is uploading when photo B is picked. A's answer finds B in the state and
    // ends here, whether it succeeded or not, without a notice.
    if (!isCurrent) return;
    if (answer.ok) return this.state.change({ upload: undefined, avatarUrl: answer.publicUrl });
    this.state.change({ upload: undefined, failedUpload: upload });
    this.tell?.('uploadFailed');
  }
}
