/*
 * Mails signed-in users the balance of their own wallet. Once identity and the limit per address
 * are checked, it reads wallet and user record, picks the words by language and fills in the
 * amount. The limiter is shared by all calls.
 */
import { documents } from '../../../src/catalogue';
import { platform as known } from '../../../src/model/platform';
import { inOrder } from '../../../src/model/texts/in-order';
import { Attempts } from '../../fairness/attempts';
import { HttpFault } from '../../web/http';
import { person } from '../../wealth';
import { amountOf } from '../../wealth/amounts';
import { held, walletOf } from '../../wealth/money';
import { defineFunction } from '../registry';

const words = {
  pt: ['A sua carteira', 'Você tem {} Zintels na carteira. O histórico completo está no seu perfil.'],
  es: ['Tu billetera', 'Tienes {} Zintels en la billetera. El historial completo está en tu perfil.'],
  en: ['Your wallet', 'You have {} Zintels in your wallet. The whole history is in your profile.'],
} as const;

/** Mails to one address: nobody has confirmed that it is its account's own. */
const sent = new Attempts(5, 3_600_000);

/** Goes to the account's own address, whatever the question says. */
defineFunction('sendWalletMail', async ({ uid: asked }, { signedIn, platform, read }) => {
  const { uid, email } = signedIn();
  if (asked !== uid || !email) throw new HttpFault(403, "This is somebody else's wallet.");
  if (sent.tooMany(email)) throw new HttpFault(429, 'These mails are on their way. Try again later.');
  // Counted before the wallet is read, so an attempt that fails further on uses up the allowance
  // as well.
  sent.count(email);
  const wallet = await platform.documents.get(walletOf(person(uid)));
  const user = await read(documents.users().at(uid));
  // Without a user record or a chosen language the mail is in Portuguese; so it is for a language
  // that `words` lacks.
  const [subject, text] = words[user?.lang ?? 'pt'] ?? words.pt;
  const balance = String(amountOf(held(wallet)[known.currency] ?? 0));
  platform.accounts.sendMail({ to: email, subject, text: inOrder(text.replace('{}', balance)) });
});
