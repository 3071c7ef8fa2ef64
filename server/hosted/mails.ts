import type { Accounts, Settings } from '../contracts';
import type { Mail } from '../accounts/outbox';
import { Postman } from '../accounts/postman';

/** Takes mails to the mail server. They wait for it as long as this process lives. */
export function mailsOf(mail: Settings['mail']): Accounts['sendMail'] {
  if (!mail) return ({ subject }) => console.warn(`Without SMTP nobody gets the mail “${subject}”.`);
  const waiting: Mail[] = [];
  const outbox = {
    next: () => waiting[0] && { key: 0, value: waiting[0] },
    taken: () => void waiting.shift(),
  };
  const postman = new Postman(outbox, mail);
  return (one) => {
    waiting.push({ ...one, sent: Date.now() });
    postman.call();
  };
}
