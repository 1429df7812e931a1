/** A code or link that the real service would send by e-mail or text message. */
export interface Message {
  to: string;
  subject: string;
  code?: string;
  link?: string;
}

export class Outbox {
  #messages: Message[] = [];

  constructor(private readonly print: (line: string) => void) {}

  send(message: Message): void {
    this.#messages.push(message);
    this.print(
      `To ${message.to}: ${[message.subject, message.code, message.link].filter(Boolean).join(' ')}`,
    );
  }

  /** The messages to one address or number, oldest first. */
  to(address: string): Message[] {
    return this.#messages.filter((message) => message.to === address);
  }

  clear(): void {
    this.#messages = [];
  }
}
