interface Message {
  text: string | undefined;
}

/**
 * Keeps the messages to one client in the order of what happened. A client that hears of a later change before the answer
 * to its own write takes its next transaction to be based on that change, and overwrites it.
 */
export class Outbox {
  private readonly held: Message[] = [];

  constructor(private readonly send: (text: string) => void) {}

  add(text: string): void {
    if (this.held.length === 0) this.send(text);
    else this.held.push({ text });
  }

  /** Keeps a place for an answer that is not known yet. What follows waits for it. */
  reserve(): (text: string) => void {
    const message: Message = { text: undefined };
    this.held.push(message);
    return (text) => {
      message.text = text;
      while (this.held[0]?.text !== undefined) this.send(this.held.shift()?.text ?? '');
    };
  }
}
