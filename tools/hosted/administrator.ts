/** `npm run hosted:administrator -- MAIL`: lets somebody who has signed up run the whole platform of a hosted project. */
import { nameAdministrator } from '../../server/accounts/administrators';
import { openProject } from '../../server/hosted/project';
import { stop } from '../hosting/command';

const [email] = process.argv.slice(2);
if (!email) stop('Say whose address it is: npm run hosted:administrator -- ana@example.org');
const { auth, documents } = openProject();
const { uid } = await auth
  .getUserByEmail(email)
  .catch((error: Error) => stop(`Nobody was found as ${email}: ${error.message}`));
await nameAdministrator(documents, uid);
console.log(`${email} runs the platform now. Open pages show it when they are loaded again.`);
process.exit(0);
