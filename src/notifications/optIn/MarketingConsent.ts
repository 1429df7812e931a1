import {
  fetchNotificationPreferences,
  saveNotificationPreferences,
} from '@/accountApi/notificationPreferencesApi';
import { currentSession } from '@/runtime/backend/currentSession';
import { ObservableState } from '@/runtime/ObservableState';

export type PreferenceNotice = 'marketing_saved' | 'save_failed';

/**
 * One user's consent to marketing e-mail. Each user has their own object, so that late responses
 * cannot reach another user.
 */
export class MarketingConsent {
  readonly state;
  private isShown = false;
  /** Until the server has responded, "off" is only a guess. */
  private isKnown = false;

  constructor(private readonly userId: string | null) {
    this.state = new ObservableState({
      marketingEmail: false,
      loading: userId !== null,
      saving: false,
    });
  }

  /** Loads the consent. Returns a function that must be called when it is no longer shown. */
  show(): () => void {
    this.isShown = true;
    if (this.userId) void this.load();
    return () => (this.isShown = false);
  }

  /** Repeats a failed load when the connection is restored or the app returns to the foreground. */
  readonly recover = async (): Promise<void> => {
    const { loading, saving } = this.state.read();
    if (this.userId && !this.isKnown && !loading && !saving) await this.load();
  };

  /** Shows the value at once, and then the server's value. Returns the notice to show, if any. */
  async change(marketingEmail: boolean, locale: string): Promise<PreferenceNotice | undefined> {
    const before = this.state.read();
    if (!this.userId || before.saving) return undefined;
    this.state.change({ marketingEmail, saving: true });
    const step = marketingEmail ? 'grant' : 'withdraw';
    const idempotencyKey = `marketing-email:${this.userId}:${Date.now()}:${step}`;
    const result = await saveNotificationPreferences({ marketingEmail, locale, idempotencyKey });
    // If the response was lost, only the newest preferences tell whether the consent is stored.
    const newest = result.ok ? result : await fetchNotificationPreferences();
    this.isKnown = newest.ok;
    const now = newest.ok ? newest.data : before;
    this.state.change({ marketingEmail: now.marketingEmail, saving: false });
    // A user who has only left the page must still learn that their choice was not saved.
    if (!this.isShown && (await currentSession())?.user.id !== this.userId) return undefined;
    const isSaved = result.ok || (newest.ok && newest.data.marketingEmail === marketingEmail);
    return isSaved ? 'marketing_saved' : 'save_failed';
  }

  private async load(): Promise<void> {
    this.state.change({ loading: true });
    const result = await fetchNotificationPreferences();
    this.isKnown = result.ok;
    const { marketingEmail } = result.ok ? result.data : this.state.read();
    this.state.change({ loading: false, marketingEmail });
  }
}
