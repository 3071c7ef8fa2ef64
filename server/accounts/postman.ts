import { createTransport } from 'nodemailer';
import type { Settings } from '../contracts';
import type { Mail, Outbox } from './outbox';

const PAUSES = { first: 30_000, longest: 3_600_000 };

/** Takes mails from the outbox to a mail server, one after the other, and waits while that is away. */
export class Postman {
  private readonly transport;
  private walking = false;
  private pause = PAUSES.first;
  private again: NodeJS.Timeout | undefined;

  constructor(
    private readonly outbox: Pick<Outbox, 'next' | 'taken'>,
    private readonly mail: NonNullable<Settings['mail']>,
  ) {
    this.transport = createTransport(mail.server);
  }

  /** There is something to take, or may be. */
  call(): void {
    if (this.walking || this.again) return;
    this.walking = true;
    void this.walk().finally(() => (this.walking = false));
  }

  close(): void {
    clearTimeout(this.again);
    this.transport.close();
  }

  private async walk(): Promise<void> {
    for (let next = this.outbox.next(); next; next = this.outbox.next()) {
      const { key, value } = next;
      try {
        await this.take(value);
        this.pause = PAUSES.first;
      } catch (error) {
        if (!isRefusal(error)) return this.wait(error);
        console.error(`The mail server refused a mail to ${value.to}:`, error);
      }
      this.outbox.taken(key);
    }
  }

  private async take({ to, subject, text, link }: Mail): Promise<void> {
    const { from } = this.mail;
    await this.transport.sendMail({ from, to, subject, text: link ? `${text}\n\n${link}` : text });
  }

  private wait(error: unknown): void {
    console.error(`Mails wait, since the server in SMTP doesn’t take them: ${(error as Error).message}`);
    this.again = setTimeout(() => {
      this.again = undefined;
      this.call();
    }, this.pause).unref();
    this.pause = Math.min(2 * this.pause, PAUSES.longest);
  }
}

/** What the server says about this one mail, and would say again. A wrong password may be set right. */
const isRefusal = (error: unknown): boolean => {
  const { code, responseCode = 0 } = error as { code?: string; responseCode?: number };
  return code === 'EENVELOPE' && responseCode >= 500;
};
