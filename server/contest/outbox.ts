export interface Message {
  /** An e-mail address or a phone number. */
  to: string;
  code: string | null;
  link: string | null;
}

/** What the services have "sent" by e-mail and SMS: the last message to each address. */
export class Outbox {
  private readonly messages = new Map<string, Message>();

  constructor(private readonly onSent?: (message: Message) => void) {}

  send(message: Message) {
    this.messages.set(message.to.toLowerCase(), message);
    this.onSent?.(message);
  }

  lastTo(address: string): Message | undefined {
    return this.messages.get(address.toLowerCase());
  }

  clear() {
    this.messages.clear();
  }
}
