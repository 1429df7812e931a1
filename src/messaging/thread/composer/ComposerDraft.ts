import { ObservableState } from '@/runtime/ObservableState';

const SAVE_AFTER_MS = 180;

/**
 * The text that the user is writing, stored on the device. It has its own state, so that typing
 * does not re-render the messages.
 */
export class ComposerDraft {
  readonly state = new ObservableState({ text: '', sending: false });
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly save: (text: string) => Promise<void>) {}

  readonly setText = (text: string): void => {
    this.state.change({ text });
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.saveNow(), SAVE_AFTER_MS);
  };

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

  private saveNow(): Promise<void> {
    clearTimeout(this.timer);
    this.timer = undefined;
    return this.save(this.state.read().text);
  }
}
