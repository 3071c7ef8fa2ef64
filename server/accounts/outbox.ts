import type { Store } from '../store';

export interface Mail {
  to: string;
  subject: string;
  text: string;
  link?: string;
  sent: number;
  /** It is still to be taken to the mail server. */
  waits?: boolean;
}

const kept = 200;

/** Mails that the platform sends. Where nobody takes them to a mail server, they are read at `/outbox`. */
export class Outbox {
  private readonly mails;
  /** Called when something is to be taken. */
  calls: (() => void) | undefined;

  constructor(store: Store) {
    this.mails = store.table<Mail, number>('outbox');
  }

  send(mail: Omit<Mail, 'sent'>): void {
    const sent = Date.now();
    let key = sent;
    while (this.mails.doesExist(key)) key++;
    this.mails.putSync(key, { ...mail, sent, ...(this.calls && { waits: true }) });
    for (const old of [...this.mails.getKeys({ reverse: true, offset: kept })]) this.mails.removeSync(old);
    this.calls?.();
  }

  /** The first that waits. */
  next(): { key: number; value: Mail } | undefined {
    return [...this.mails.getRange()].find(({ value }) => value.waits);
  }

  taken(key: number): void {
    const mail = this.mails.get(key);
    if (mail) this.mails.putSync(key, { ...mail, waits: false });
  }

  /** The newest first. */
  list(): Mail[] {
    return [...this.mails.getRange({ reverse: true })].map(({ value }) => value);
  }
}
