/** An e-mail or text message that the real service would send. */
export interface Message {
  to: string;
  subject: string;
  code?: string;
  link?: string;
}

export class Outbox {
  private messages: Message[] = [];
  private isMuted = false;

  constructor(private readonly print: (line: string) => void) {}

  send(message: Message): void {
    if (this.isMuted) return;
    this.messages.push(message);
    this.print(
      `To ${message.to}: ${[message.subject, message.code, message.link].filter(Boolean).join(' ')}`,
    );
  }

  /** Runs `work` without sending anything: the history of the sample accounts is not news. */
  muted(work: () => void): void {
    this.isMuted = true;
    try {
      work();
    } finally {
      this.isMuted = false;
    }
  }

  /** The messages to one e-mail address or phone number, oldest first. */
  to(address: string): Message[] {
    return this.messages.filter((message) => message.to === address);
  }

  clear(): void {
    this.messages = [];
  }
}
