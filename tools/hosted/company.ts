/** `npm run hosted:company -- MAIL NAME`: opens a company in a hosted project for somebody who has signed up. */
import { openCompany } from '../../server/accounts/companies';
import { openProject } from '../../server/hosted/project';
import { inTodaysForm } from '../../server/hosted/today';
import { settingsHere, stop } from '../hosting/command';
import { signedUp } from './signed-up';

const [email, ...words] = process.argv.slice(2);
const name = words.join(' ').trim();
if (!email || !name)
  stop('Say who runs it and what it is called: npm run hosted:company -- ana@example.org Ateliê Argila');
const project = openProject();
const id = await openCompany(inTodaysForm(project.documents), await signedUp(project, email), name);
console.log(`${email} runs ${name} now, at ${settingsHere().address ?? ''}/office?id=${id}`);
process.exit(0);
