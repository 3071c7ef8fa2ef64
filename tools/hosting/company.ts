/** `npm run company -- MAIL NAME`: opens a company for somebody who has signed up. The platform must be running. */
import { COMPANIES } from '../../server/accounts/administrators';
import { ask } from './ask';
import { settingsHere, stop } from './command';

const [email, ...words] = process.argv.slice(2);
const name = words.join(' ').trim();
if (!email || !name)
  stop('Say who runs it and what it is called: npm run company -- ana@example.org Ateliê Argila');
const id = await ask(COMPANIES, { email, name });
const { address, port } = settingsHere();
console.log(`${email} runs ${name} now, at ${address ?? `http://localhost:${port}`}/office?id=${id}`);
