import type { Store } from '../store';

export interface Mail {
  to: string;
  subject: string;
  text: string;
  link?: string;
  sent: number;
}

const kept = 200;

/** Mails that the platform would send. On one machine nothing delivers them: they are read at `/outbox`. */
export class Outbox {
  private readonly mails;

  constructor(store: Store) {
    this.mails = store.table<Mail, number>('outbox');
  }

  send(mail: Omit<Mail, 'sent'>): void {
    const sent = Date.now();
    let key = sent;
    while (this.mails.doesExist(key)) key++;
    this.mails.putSync(key, { ...mail, sent });
    for (const old of [...this.mails.getKeys({ reverse: true, offset: kept })]) this.mails.removeSync(old);
  }

  /** The newest first. */
  list(): Mail[] {
    return [...this.mails.getRange({ reverse: true })].map(({ value }) => value);
  }
}
