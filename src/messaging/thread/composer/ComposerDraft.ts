import { ObservableState } from '@/runtime/ObservableState';

const SAVE_AFTER_MS = 180;

/**
 * The text that the user is writing, stored on the device. It has its own state, so that typing
 * does not re-render the messages.
 */
export class ComposerDraft {
  readonly state = new ObservableState({ text: '', sending: false });
  private timer: ReturnType<typeof setTimeout> | undefined;
  /** The text that this screen stored last. */
  private saved = '';

  /** `save` returns whether the text was stored. */
  constructor(private readonly save: (text: string) => Promise<boolean | undefined>) {}

  readonly setText = (text: string): void => {
    this.state.change({ text });
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.saveNow(), SAVE_AFTER_MS);
  };

  /**
   * Takes over the stored text, which the user may have changed or sent in another screen of the
   * conversation. Only a text that was not stored is kept.
   */
  restore(stored: string | null | undefined): void {
    const { text } = this.state.read();
    const isOutdated = stored !== undefined && text === this.saved;
    this.setText(isOutdated ? (stored ?? '') : text);
  }

  /** Never overwrites what the user has typed. */
  fillIfEmpty(text: string): void {
    this.setText(this.state.read().text || text);
  }

  equals(content: string): boolean {
    return this.state.read().text.trim() === content;
  }

  /** Clears a text that was sent, unless the user has changed it meanwhile. */
  async clearIfEqual(content: string): Promise<void> {
    if (!this.equals(content)) return;
    this.state.change({ text: '' });
    await this.saveNow();
  }

  /** Saves a change that has not been saved yet. */
  flush(): void {
    if (this.timer !== undefined) void this.saveNow();
  }

  private async saveNow(): Promise<void> {
    clearTimeout(this.timer);
    this.timer = undefined;
    const { text } = this.state.read();
    if (await this.save(text)) this.saved = text;
  }
}
