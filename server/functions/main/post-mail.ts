import { platform as known } from '../../../src/model/platform';
import { cut } from '../../../src/model/texts/letters';
import { Attempts } from '../../fairness/attempts';
import { HttpFault, machineOf } from '../../web/http';
import { defineFunction } from '../registry';

/** Letters of one sender, and of all at one machine: a school has many. */
const asked = new Attempts(10, 3_600_000);
const askedHere = new Attempts(100, 3_600_000);
const LONGEST = 5000;
/** Whoever hears no answer presses again. */
const sent = new Attempts(1, 3_600_000);

/** What somebody writes on a public page goes to those who answer for the platform. */
defineFunction('postMail', (letter, { platform, request }) => {
  const { name, email, phone, subject, comment } = letter;
  const written = JSON.stringify(letter);
  if (letter.request && sent.tooMany(written)) return;
  const machine = machineOf(request);
  const sender = `${email.trim().toLowerCase()} ${machine}`;
  if (asked.tooMany(sender) || askedHere.tooMany(machine))
    throw new HttpFault(429, 'Too many messages. Try again later.');
  if (![name, email, phone, comment].some((text) => text.trim()))
    throw new HttpFault(400, 'There is nothing to send.');
  if (comment.length > LONGEST) throw new HttpFault(413, 'The message is too long.');
  asked.count(sender);
  askedHere.count(machine);
  platform.accounts.sendMail({
    to: platform.settings.supportMail ?? known.supportMail,
    subject: oneLine(subject || `Contato: ${name}`),
    text: [`${name} <${email}>`, phone, '', comment].join('\n'),
  });
  if (letter.request) sent.count(written);
});

const oneLine = (text: string) => cut(text.replace(/\s+/g, ' '), 200);
